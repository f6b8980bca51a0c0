export { AbzeichenDetail as default } from "@/season/badges/badge-detail";
