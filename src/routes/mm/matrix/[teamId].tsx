export { MmMatrixScreen as default } from "@/championship/days/matrix-screen";
