/*
 * Labels the season cards that the user swipes through and shares.
 */
import type { saisonKarten as de } from "@/i18n/de/saison-karten";

/**
 * partien and bewerbe give only the words, so n = 12 yields “matches played” and the number has to
 * stand beside it.
 */
export const saisonKarten: typeof de = {
  titel: "Share season",
  kopf: "Season {jahr}",
  leer: "The federation lists no matches for {jahr}.",
  partien: "{n, match, matches} played",
  bewerbe: "{n, Event, Events}",
  bilanz: "Record",
  wertung: "Your rating",
  beste: "Best rating {itn} on {datum}",
  spanne: "{von} to {bis}",
  nochBisNote: "{n}\u00a0more for a grade",
  wischen: "Swipe for the next card",
  teilen: "Share card",
};
