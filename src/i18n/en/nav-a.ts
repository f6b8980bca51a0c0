/*
 * Labels overview, players, tournaments and matches, and words two errors: a fixture that cannot
 * be recorded and an entry list that failed to load.
 */
import type { navA as de } from "@/i18n/de/nav-a";

export const navA: typeof de = {
  overview: "Overview",
  players: "Players",
  tournaments: "Tournaments",
  matches: "Matches",
  fixtureUnavailable: "This fixture cannot currently be recorded as a new match. Please return to the draw.",
  entriesError: "Could not load the entry list. Please try again.",
};
