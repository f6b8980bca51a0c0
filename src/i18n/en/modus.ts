/*
 * Describes a match format in short sentences, from the number of sets to the deciding tiebreak.
 */
import type { modus as de } from "@/i18n/de/modus";

/**
 * The zahl_ keys count the sets needed to win: zwei is best of three, drei best of five.
 * startstand repeats its placeholder, so n = 2 reads “2:2”.
 */
export const modus: typeof de = {
  nurTiebreaks: "Match tiebreaks are played instead of sets.",
  zahl_ein: "One set",
  zahl_zwei: "Best of three sets",
  zahl_drei: "Best of five sets",
  saetze: "{n} to {g}.",
  startstand: "Every set starts at {n}:{n}.",
  tiebreakBei: "Tiebreak already at {n}:{n}.",
  entscheidung: "A match tiebreak to {p} instead of a third set.",
  entscheidungEinsatz: "At {t}:{t} a match tiebreak to {p}.",
  dritterVoll: "The third set is played out.",
  ohneVorteil: "No-ad scoring.",
};
