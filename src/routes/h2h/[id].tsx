export { H2H as default } from "@/players/compare/recorded-opponent";
