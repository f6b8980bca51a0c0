/**
 * Words in German how often a person strikes losses. With k = 2 and n = 25, zahl reads "2 von 25
 * Niederlagen (8 %)". hinweis carries the usual 7 of 100 as fixed text; hinweisNie suits wort_nie.
 */
export const streichquote = {
  titel: "Streicht Ergebnisse",
  wort_nie: "Noch nie",
  wort_selten: "Selten",
  wort_ueblich: "So oft wie die meisten",
  wort_oft: "Öfter als die meisten",
  zahl: "{k} von {n}\u00a0Niederlagen ({p}\u00a0%)",
  hinweis:
    "Der Verband erlaubt es, einzelne Niederlagen aus der Wertung zu nehmen. Üblich sind 7\u00a0von 100.",
  hinweisNie:
    "Der Verband erlaubt es, einzelne Niederlagen aus der Wertung zu nehmen. Diese Person tut es nicht.",
  welche: "{k, Welches Ergebnis?, Welche #\u00a0Ergebnisse?}",
};
