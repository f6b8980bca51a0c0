export { MmAlleScreen as default } from "@/championship/league/all-teams";
