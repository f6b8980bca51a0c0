export { MeineAnalyse as default } from "@/analysis/overview/overview";
