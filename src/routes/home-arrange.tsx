export { HomeArrange as default } from "@/home/widgets/home-arrange";
