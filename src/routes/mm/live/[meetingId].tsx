export { MmLive as default } from "@/championship/meeting/live/live-entry";
