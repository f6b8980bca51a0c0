export { Tournaments as default } from "@/home/tournaments/tournaments";
