export { SeasonScreen as default } from "@/season/itn/season-screen";
