export { PlayerHistory as default } from "@/players/history/player-history";
