/*
 * Words the match-source filter in English: the current choice, the empty state and the ÖTV
 * variants.
 */
import type { scope as de } from "@/i18n/de/scope";

export const scope: typeof de = {
  counts: "Counting: {v}",
  crossSource: "across all sources",
  emptyTitle: "Nothing selected",
  emptyBody: "Tap ÖTV, GLTA or Fun — then your record is back.",
  onlyOetv: "ÖTV only",
  oetvAndTracked: "ÖTV and tracked by you",
};
