export { ErgebniskarteFinden as default } from "@/social/find/card-finder";
