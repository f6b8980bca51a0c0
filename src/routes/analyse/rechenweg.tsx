export { Rechenweg as default } from "@/analysis/rating/method";
