/*
 * Words a view of live, scheduled and finished pro matches, with texts for when nothing is on.
 */
import type { pro as de } from "@/i18n/de/pro";

/**
 * coverage tells the user why results can be missing: a finished match is listed only if it was
 * seen live. stale warns that a shown score is outdated.
 */
export const pro: typeof de = {
  title: "Pro tour",
  all: "All",
  allMatches: "All matches",
  tournaments: "Tournaments",
  live: "live",
  stale: "score outdated",
  qualifying: "Qual",
  empty: "Nothing on court right now",
  emptyBody: "As soon as the ATP or WTA tour is playing, it shows up here.",
  widgetLeer: "No match on court right now and none coming up.",
  coverage:
    "Live and scheduled matches, plus results for the matches we saw live. Anything that finished before that is missing — our data source only serves completed matches in bulk on a paid tier.",
};
