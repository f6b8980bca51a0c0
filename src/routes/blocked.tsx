export { Blocked as default } from "@/social/blocked";
