export { MatchCenter as default } from "@/home/match-center/match-center";
