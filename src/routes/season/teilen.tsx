export { SaisonTeilen as default } from "@/season/share/season-cards";
