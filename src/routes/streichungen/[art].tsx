export { DiscardsOfOneSide as default } from "@/analysis/discards/discards";
