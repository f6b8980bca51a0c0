export { MmMannschaftScreen as default } from "@/championship/team/team-page";
