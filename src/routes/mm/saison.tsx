export { MmSaison as default } from "@/championship/days/my-season";
