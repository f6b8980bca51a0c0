export { MmKaderScreen as default } from "@/championship/planning/squad/squad-screen";
