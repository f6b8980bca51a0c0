export { Feed as default } from "@/social/feed/feed";
