/*
 * English texts for the list of favorites' results.
 */
import type { favResults as de } from "@/i18n/de/fav-results";

/**
 * The two counts use different slot names, {s} for wins and {n} for losses; 1 gives "1 win", 4
 * gives "4 wins".
 */
export const favResults: typeof de = {
  gegen: "vs",
  title: "Results of your favorites",
  laeuft: "in progress",
  mit: "with {name}",
  ohneNamen: "No tournament given",
  emptyTitle: "No match from your favorites yet",
  emptyBody: "As soon as they play a tournament, the results show up here.",
  siege: "{s, #\u00a0win, #\u00a0wins}",
  pleiten: "{n, #\u00a0loss, #\u00a0losses}",
};
