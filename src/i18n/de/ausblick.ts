export const ausblick = {
  titel: "Wenn alles ausgeht wie …",
  alleSiege: "alle gewonnen",
  alleNiederlagen: "alle verloren",
  hinweis:
    "Gerechnet über deine {n, anstehende Partie, #\u00a0anstehenden Partien, nacheinander} ab {v}. Das Format jedes Turniers zählt mit: Kurzsätze wirken halb.",
};
