export { QuickResult as default } from "@/recording/setup/quick-result";
