export const quick = {
  title: "Nur Ergebnis",
  scorePh: "",
  scoreHint: "",
  shortFormat: "",
  scoreInvalid: "Format bitte wie 6:4 3:6 [10:7] — Sätze mit Leerzeichen getrennt.",
  winnerMismatchTitle: "Sieger prüfen",
  winnerMismatchBody:
    "Der Satzstand sagt, {scoreWinner} hat gewonnen — trotzdem als Sieg von {chosen} speichern?",
  winnerMismatchConfirm: "Trotzdem speichern",
};
