export { MmBegegnungScreen as default } from "@/championship/meeting/meeting-page";
