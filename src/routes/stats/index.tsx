export { StatsWeiterleitung as default } from "@/analysis/drill-down/redirects";
