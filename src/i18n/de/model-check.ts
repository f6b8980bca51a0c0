/**
 * Words how well the predictions held up. The coin-flip mark of 0.250 follows from always
 * predicting 50 percent, as 0.5 squared is 0.25. In the running account, a win expected at 60
 * percent adds 0.4 and a loss subtracts 0.6.
 */
export const modelCheck = {
  title: "Wie gut liegt die Einschätzung?",
  line: "In {k} von {n} deiner gewerteten Einzel lag die Richtung richtig.",
  brier: "Brier-Score {v} — kleiner ist besser, 0,250 wäre ein Münzwurf.",
  kontoTitel: "Erwartungs-Konto im Verlauf",
  kontoHint:
    "Nach jeder Partie: echte Siege minus erwartete. Über null spielst du über Wert — die Kurve zeigt, wann.",
};
