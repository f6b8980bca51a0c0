/*
 * Gives the English title “Background” to its one key, titel.
 */
import type { hintergrund as de } from "@/i18n/de/hintergrund";

export const hintergrund: typeof de = {
  titel: "Background",
};
