export { Meisterschaft as default } from "@/championship/tab/championship-tab";
