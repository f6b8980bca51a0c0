export { History as default } from "@/matches/recordings-list/history";
