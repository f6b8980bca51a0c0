export { GltaPlayerProfile as default } from "@/players/glta/glta-player";
