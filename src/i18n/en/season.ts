/*
 * Holds a single English text, the brand name used for the season.
 */
import type { season as de } from "@/i18n/de/season";

export const season: typeof de = {
  brand: "LOBBIT",
};
