export { GltaRangliste as default } from "@/players/glta/ranking";
