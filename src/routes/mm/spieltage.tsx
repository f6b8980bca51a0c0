export { MmSpieltage as default } from "@/championship/days/my-match-days";
