/**
 * Words the table of chances per round, computed with form or from the rating alone. Events with a
 * group stage get an explanation instead of figures, because a table rather than a bracket decides
 * there. delta reports how a title chance moved since the last look, for instance from 12 to 15
 * percent.
 */
export const odds = {
  title: "Wie weit kommt wer?",
  titleField: "{feld} · Wie weit kommt wer?",
  player: "Spieler",
  qf: "VF",
  sf: "HF",
  win: "Titel",
  tiny: "<1\u00a0%",
  withForm: "mit Form",
  ratingOnly: "nur Wertung",
  groupsUnsupported:
    "Dieser Bewerb hat eine Gruppenphase. Dort entscheidet eine Tabelle und nicht ein Baum — dafür rechnen wir keine Chancen.",
  delta: "{name}: Titelchance {von}\u00a0% → {nach}\u00a0% seit deinem letzten Blick.",
  caveat:
    "Gerechnet aus Wertung und Form über die gezogene Auslosung. Eine einzelne Partie trifft das Modell auf vier bis fünf Prozentpunkte genau; über mehrere Runden wird die Unsicherheit größer. Wen man zieht, entscheidet ohnehin mehr als die Form.",
};
