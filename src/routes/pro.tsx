export { ProTour as default } from "@/home/pro/pro-tour";
