export { ShareMatch as default } from "@/recording/result/share/share-match";
