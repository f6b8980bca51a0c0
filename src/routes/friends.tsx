export { Friends as default } from "@/social/friends/friends";
