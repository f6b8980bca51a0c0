export { Result as default } from "@/recording/result/result";
