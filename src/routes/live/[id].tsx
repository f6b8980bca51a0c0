export { Live as default } from "@/recording/live/live-screen";
