export { MmMatrixScreen as default } from "@/championship/days/matrix/matrix-screen";
