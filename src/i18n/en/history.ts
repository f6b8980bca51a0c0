/*
 * Words a list of tracked matches with opponent search and filters.
 */
import type { history as de } from "@/i18n/de/history";

/**
 * empty is for having no matches at all; the filterEmpty pair is for a selection that hides them.
 */
export const history: typeof de = {
  searchOpponents: "Search opponents…",
  empty: "No match tracked yet. The first serve is waiting.",
  filterEmptyTitle: "No match fits your selection",
  filterEmptyBody: "Switch the filter or clear the search field.",
  filterFun: "Fun",
  tracker: "Recorded by",
  won: "Win",
  lost: "Loss",
  unsynced: "open",
};
