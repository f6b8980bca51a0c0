/*
 * English heading for a month-by-month view, keyed like its German counterpart.
 */
import type { cockpit as de } from "@/i18n/de/cockpit";

export const cockpit: typeof de = {
  monate: "Month by month",
};
