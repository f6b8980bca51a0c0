export { MmPlanScreen as default } from "@/championship/planning/opponents/plan-screen";
