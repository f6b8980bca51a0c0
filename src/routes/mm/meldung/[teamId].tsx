export { MmMeldungScreen as default } from "@/championship/planning/entry/entry-screen";
