export { GltaKalenderWeiterleitung as default } from "@/glta/calendar-redirect";
