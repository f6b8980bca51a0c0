import type { modus as de } from "@/i18n/de/modus";

export const modus: typeof de = {
  nurTiebreaks: "Match tiebreaks are played instead of sets.",
  zahl_ein: "One",
  zahl_zwei: "Two",
  zahl_drei: "Three",
  saetze: "{n} sets to {g}, best of.",
  startstand: "Every set starts at {n}:{n}.",
  tiebreakBei: "Tiebreak already at {n}:{n}.",
  entscheidung: "A match tiebreak to {p} instead of a third set.",
  entscheidungEinsatz: "At {t}:{t} a match tiebreak to {p}.",
  dritterVoll: "The third set is played out.",
  ohneVorteil: "No-ad scoring.",
};
