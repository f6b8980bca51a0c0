export { Liga as default } from "@/championship/league/league-page";
