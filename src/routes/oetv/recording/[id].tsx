export { PublishedRecording as default } from "@/oetv/recording/recording-screen";
