export { PlayerSearch as default } from "@/players/search/player-search";
