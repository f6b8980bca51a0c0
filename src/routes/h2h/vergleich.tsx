export { H2hVergleich as default } from "@/players/compare/compare-players";
