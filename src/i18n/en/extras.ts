import type { extras as de } from "@/i18n/de/extras";

export const extras: typeof de = {
  itnCurve: "",
  itnBetter: "",
  itnWorse: "",
  itnBestPlain: "",
  itnBest: "",
  partners: "",
  partnerLine: "",
  partnersHint: "",
  discard: "",
  discardNow: "",
  discardLocked: "",
  discardFree: "",
  discardBlocked: "",
  activity: "",
  activityWindow: "",
  activityLoad: "",
  activityPause: "",
  partnersMehr: "{n, one more partner, # more partners}",
};
