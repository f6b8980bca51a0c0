/*
 * English texts for extra statistics: the rating curve, doubles partners, discarded results and
 * activity.
 */
import type { extras as de } from "@/i18n/de/extras";

/**
 * itnBetter and itnWorse read the same in English, yet both keys stay because the German shape
 * requires them. For {n} at 1 they say "one rated match", at 4 "4 rated matches". itnBestPlain
 * serves when there is no {e} to add.
 */
export const extras: typeof de = {
  itnCurve: "ITN over time",
  itnBetter: "{v} across {n, one rated match, #\u00a0rated matches}",
  itnWorse: "{v} across {n, one rated match, #\u00a0rated matches}",
  itnBestPlain: "Best {v} on {d}",
  itnBest: "Best {v} on {d} · {e}",
  partners: "Your doubles partners",
  partnerLine: "{q}% of {n}",
  partnersHint: "By number of matches together, most recent first on ties. Walkover wins do not count.",
  discard: "Discarded results",
  discardNow: "Available now: {v} — that would make {p}",
  discardLocked: "The federation has not released any yet. It would be {v} — then {p}",
  discardFree: "released",
  discardBlocked: "locked",
  activity: "Activity",
  activityWindow: "last twelve months",
  activityLoad: "matches per month",
  activityPause: "longest break",
  partnersMehr: "{n, one more partner, # more partners}",
};
