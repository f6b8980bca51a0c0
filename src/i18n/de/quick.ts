/**
 * Supplies the German wording for entering a bare result. scorePh, scoreHint and scoreInvalid
 * repeat the example 6:4 3:6 [10:7] and must describe one notation. A winner who contradicts the
 * score prompts a question, not a refusal.
 */
export const quick = {
  title: "Nur Ergebnis",
  scorePh: "6:4 3:6 [10:7]",
  scoreHint:
    "Sätze mit Leerzeichen trennen; Match-Tiebreak in Klammern: 6:4 3:6 [10:7], Satz-Tiebreak: 7:6(5).",
  shortFormat: "Kurzformat erkannt (Sätze bis 4) — zählt 50\u00a0% für die Wertung.",
  scoreInvalid: "Format bitte wie 6:4 3:6 [10:7] — Sätze mit Leerzeichen getrennt.",
  winnerMismatchTitle: "Sieger prüfen",
  winnerMismatchBody:
    "Der Satzstand sagt, {scoreWinner} hat gewonnen — trotzdem als Sieg von {chosen} speichern?",
  winnerMismatchConfirm: "Trotzdem speichern",
};
