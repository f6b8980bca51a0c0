export { MmVereineScreen as default } from "@/championship/clubs/clubs-screen";
