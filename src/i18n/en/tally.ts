/*
 * Words the tournament record and its expandable list in English.
 */
import type { tally as de } from "@/i18n/de/tally";

export const tally: typeof de = {
  title: "Tournament record",
  pending: "still in",
  more: "show {n}\u00a0more",
  less: "show less",
};
