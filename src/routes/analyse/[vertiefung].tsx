export { AnalyseVertiefung as default } from "@/analysis/drill-down/drill-down";
