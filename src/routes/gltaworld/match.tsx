export { GltaMatchDetail as default } from "@/glta/match-screen";
