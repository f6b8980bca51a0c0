export { MmKapitaeneScreen as default } from "@/championship/team/captains-screen";
