/**
 * Compares in German how often losses are struck from the rating, once for the user's own losses
 * and once for opponents' losses to the user. Both sides use the same four endings, nie, selten,
 * ueblich and oft, so a new level needs a text on each. {p} is the share per 100 and {s} the
 * average; the nie texts leave out {p}, since nothing was struck. Below {n} cases, zuDuenn and
 * zuDuennSiege replace the comparison. The two footnotes keep one rule apart: a struck result
 * stops counting only for the player who struck it.
 */
export const streich = {
  abschnitt: "Gestrichene Ergebnisse",
  schnitt: "Schnitt {p}\u00a0%",
  zuDuenn:
    "Für einen Vergleich mit dem Feld sind es noch zu wenige — ab {n}\u00a0Niederlagen steht hier eine Einordnung.",
  zuDuennSiege:
    "Belegbar heißt: die Zeile des Gegners liegt uns vor. Ab {n}\u00a0steht hier eine Einordnung.",
  eigeneTitel: "Von dir gestrichen",
  eigeneVon: "von {n, #\u00a0Niederlage, #\u00a0Niederlagen}",
  eigene_nie: "Du hast noch keine Niederlage aus der Wertung genommen. Üblich sind {s}\u00a0von 100.",
  eigene_selten:
    "Du nimmst fast nie eine Niederlage aus der Wertung — {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  eigene_ueblich: "Das entspricht dem Feld: {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  eigene_oft: "Du streichst häufiger als die meisten — {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  gegnerTitel: "Bei Gegnern gestrichen",
  gegnerVon: "von {n, #\u00a0belegbaren Sieg, #\u00a0belegbaren Siegen}",
  gegner_nie:
    "Noch kein Gegner hat eine Niederlage gegen dich aus seiner Wertung genommen. Üblich sind {s}\u00a0von 100.",
  gegner_selten:
    "Deine Siege werden seltener gestrichen als die der meisten — {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  gegner_ueblich: "Das entspricht dem Feld: {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  gegner_oft:
    "Deine Siege werden häufiger gestrichen als die der meisten — {p}\u00a0von 100 gegenüber {s}\u00a0im Schnitt.",
  listeEigene: "Von dir gestrichen",
  listeGegner: "Bei Gegnern gestrichen",
  fussEigene: "Durchgestrichen ist das Ergebnis, das für dich nicht mehr zählt. Beim Gegner zählt es weiter.",
  fussGegner: "Durchgestrichen ist das Ergebnis, das beim Gegner nicht mehr zählt. Bei dir zählt es weiter.",
  kosten: "hätte {v}\u00a0gekostet",
};
