export { OetvPlayerDetail as default } from "@/players/oetv/oetv-player";
