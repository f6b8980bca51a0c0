export { Setup as default } from "@/recording/setup/setup-screen";
