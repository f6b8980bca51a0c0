export { GltaLinkedPlayers as default } from "@/players/glta/linked-players";
