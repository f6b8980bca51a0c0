export { StatsBereichWeiterleitung as default } from "@/analysis/drill-down/redirects";
