/**
 * Labels a playing-style chart in German. fewErrors is phrased as a strength, so that more is
 * better there as on the other labels.
 */
export const radar = {
  title: "Spielstil",
  recent: "Letzte 5",
  overall: "Gesamt",
  single: "Dein Stil",
  hint: "Verglichen mit dem eigenen Schnitt. Der Vergleich mit anderen auf demselben ITN-Niveau kommt, sobald genug mitmachen.",
  firstServe: "1. Aufschlag",
  serviceWon: "Aufschlagpkt.",
  returnWon: "Return",
  breakConv: "Breakbälle",
  winnerRate: "Winner",
  fewErrors: "Wenig Fehler",
};
