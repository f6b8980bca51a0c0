export { MatchDetail as default } from "@/matches/file/match-detail";
