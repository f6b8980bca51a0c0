export { OetvMatchDetailScreen as default } from "@/oetv/match/match-screen";
