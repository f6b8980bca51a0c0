export { TourStatsRoute as default } from "@/season/tournaments/tour-stats-route";
