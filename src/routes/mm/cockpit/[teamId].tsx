export { MmCockpitScreen as default } from "@/championship/planning/cockpit/cockpit";
