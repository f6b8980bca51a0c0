/**
 * Supplies the German wording for season figures. engSub fixes the limit at 3 games in plain text:
 * 6:4 4:6 7:6 is 17 games to 16, a difference of 1, and fits. bagelsSub puts sets won 6:0 before
 * those lost.
 */
export const saisonExtras = {
  titel: "Die Saison in Zahlen",
  staerkste:
    "Du hast in dieser Saison die durchschnittlich stärksten Gegner deiner Karriere gespielt (Ø {itn}).",
  itnBesiegter: "Ø-ITN besiegter Gegner",
  itnBesiegterSub: "über {n}\u00a0Siege",
  eng: "Engste Partien",
  engSub: "Games-Differenz höchstens 3",
  glatt: "Siege ohne Satzverlust",
  glattSub: "nur Mehrsatz-Partien",
  bagels: "Bagel-Sätze",
  bagelsSub: "6:0\u00a0verteilt : kassiert",
  chancenlosTitel: "Ohne Satzgewinn",
  chancenlos: "Ohne Satzgewinn: {n} von {von}\u00a0Mehrsatz-Niederlagen",
};
