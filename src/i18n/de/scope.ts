/**
 * Describes in German which sources a record counts; emptyBody tells the user how to leave an
 * empty selection.
 */
export const scope = {
  counts: "Zählt mit: {v}",
  crossSource: "über alle Quellen",
  emptyTitle: "Nichts ausgewählt",
  emptyBody: "Tipp ÖTV, GLTA oder Fun an — dann steht hier wieder eine Bilanz.",
  onlyOetv: "nur ÖTV",
  oetvAndTracked: "ÖTV und selbst mitgeschrieben",
};
