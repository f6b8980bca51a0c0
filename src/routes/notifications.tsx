export { Notifications as default } from "@/social/notifications/notifications";
