/**
 * Labels the all-won and all-lost outlook; in hinweis, {n} picks singular or plural, so 3 reads
 * "deine 3 anstehenden Partien nacheinander".
 */
export const ausblick = {
  titel: "Wenn alles ausgeht wie …",
  alleSiege: "alle gewonnen",
  alleNiederlagen: "alle verloren",
  hinweis:
    "Gerechnet über {n, deine eine anstehende Partie, deine #\u00a0anstehenden Partien nacheinander} ab {v}. Das Format jedes Turniers zählt mit: Kurzsätze wirken halb.",
};
