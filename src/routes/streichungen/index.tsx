export { Streichungen as default } from "@/analysis/discards/discards";
