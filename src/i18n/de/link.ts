/**
 * Labels the official result matched to a tracked match by date and opponent.
 */
export const link = {
  officialTitle: "Auch offiziell gewertet",
  itnEffect: "ITN-Wirkung",
  itnAfter: "ITN danach",
  opponentItn: "Gegner-ITN",
  matchedBy: "Zugeordnet über Datum und Gegner.",
};
