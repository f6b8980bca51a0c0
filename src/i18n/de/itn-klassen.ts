/**
 * Words the breakdown of wins by opponents' rating, singles only. If one year holds too little
 * data, fensterGeweitet says the window was widened to two years. kipp marks the rating from which
 * the player wins less than half; keineKipp covers results that stay on one side of that line
 * throughout.
 */
export const itnKlassen = {
  titel: "Gegen welche Wertung du gewinnst",
  fenster: "letzte zwei Jahre · nur Einzel",
  fensterJahr: "{jahr} · nur Einzel",
  fensterGeweitet: "{jahr} zu dünn · zwei Jahre · nur Einzel",
  alleJahre: "alle Jahre",
  messungDeckt: "Die Messungen decken sich — Papier und Ergebnisse sagen dasselbe.",
  messungSpanne: "Sie liegen {spanne} auseinander.",
  achse: "Wertung der Gegner",
  kipp: "Deine Grenze liegt bei {itn}",
  kippSub: "Ab hier gewinnst du seltener als die Hälfte.",
  keineKipp:
    "In diesem Bereich gibt es keine Grenze: du gewinnst überall mindestens die Hälfte, oder überall weniger.",
  messung: {
    amtlich: "laut Verband",
    form: "deine Form",
    grenze: "gemessen",
  },
  vergleich: {
    unter: "Das ist besser, als deine {itn} erwarten lässt.",
    ueber: "Deine {itn} verspricht mehr, als zuletzt herauskam.",
    deckt: "Das passt ungefähr zu deiner ITN {itn}.",
  },
};
