export { OetvTournamentDetail as default } from "@/oetv/tournament/tournament-screen";
