export { OetvKalenderWeiterleitung as default } from "@/oetv/calendar-redirect";
