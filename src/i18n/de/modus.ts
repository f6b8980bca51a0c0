export const modus = {
  nurTiebreaks: "Es werden Match-Tiebreaks gespielt, keine Sätze.",
  zahl_ein: "Ein",
  zahl_zwei: "Zwei",
  zahl_drei: "Drei",
  saetze: "{n} Gewinnsätze bis {g}.",
  startstand: "Jeder Satz startet bei {n}:{n}.",
  tiebreakBei: "Tiebreak schon bei {n}:{n}.",
  entscheidung: "Statt eines dritten Satzes ein Match-Tiebreak bis {p}.",
  entscheidungEinsatz: "Bei {t}:{t} ein Match-Tiebreak bis {p}.",
  dritterVoll: "Der dritte Satz wird ausgespielt.",
  ohneVorteil: "Gezählt wird ohne Vorteil.",
};
