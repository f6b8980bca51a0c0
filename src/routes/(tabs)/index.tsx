export { Ueberblick as default } from "@/home/overview/overview";
