/**
 * Supplies sentences that together describe a match format. In saetze, {n} takes one of the zahl_
 * phrases, so "Zwei Gewinnsätze" and 6 give "Zwei Gewinnsätze bis 6."; in startstand and
 * tiebreakBei, {n} is a games score instead.
 */
export const modus = {
  nurTiebreaks: "Es werden Match-Tiebreaks gespielt, keine Sätze.",
  zahl_ein: "Ein Gewinnsatz",
  zahl_zwei: "Zwei Gewinnsätze",
  zahl_drei: "Drei Gewinnsätze",
  saetze: "{n} bis {g}.",
  startstand: "Jeder Satz startet bei {n}:{n}.",
  tiebreakBei: "Tiebreak schon bei {n}:{n}.",
  entscheidung: "Statt eines dritten Satzes ein Match-Tiebreak bis {p}.",
  entscheidungEinsatz: "Bei {t}:{t} ein Match-Tiebreak bis {p}.",
  dritterVoll: "Der dritte Satz wird ausgespielt.",
  ohneVorteil: "Gezählt wird ohne Vorteil.",
};
