export { GltaTournamentDetail as default } from "@/glta/tournament/tournament-screen";
