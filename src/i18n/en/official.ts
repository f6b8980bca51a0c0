/*
 * Words the states of official tour data: loading, a failed load with advice to retry, and the
 * profile link.
 */
import type { official as de } from "@/i18n/de/official";

export const official: typeof de = {
  loading: "Loading official tour data…",
  errorTitle: "Tour data unavailable",
  errorBody: "The official tour data could not be loaded just now. Check your connection and try again.",
  openProfile: "Official profile",
};
