export { MmDoppelScreen as default } from "@/championship/meeting/doubles/planner";
