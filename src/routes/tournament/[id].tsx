export { TournamentCockpit as default } from "@/tournaments/cockpit/cockpit";
