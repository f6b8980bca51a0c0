export { People as default } from "@/players/tab/people";
