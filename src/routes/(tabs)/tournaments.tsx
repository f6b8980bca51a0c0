export { Tournaments as default } from "@/tournaments/tab/tournaments";
