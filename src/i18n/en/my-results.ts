/*
 * Labels a combined results list that tells federation matches from tracked ones.
 */
import type { myResults as de } from "@/i18n/de/my-results";

export const myResults: typeof de = {
  title: "My results",
  all: "All",
  federation: "Federation",
  tracked: "Tracked",
  record: "Record",
  rate: "Win rate",
  empty: "Nothing here yet.",
};
