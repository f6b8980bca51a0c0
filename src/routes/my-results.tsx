export { MyResults as default } from "@/matches/my-results/my-results";
