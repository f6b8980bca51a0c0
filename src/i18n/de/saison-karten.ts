/**
 * Captions shareable season cards in German. partien and bewerbe give a singular and a plural form
 * but no #, so the wording itself does not contain the count.
 */
export const saisonKarten = {
  titel: "Saison teilen",
  kopf: "Saison {jahr}",
  leer: "Für {jahr} führt der Verband keine Partie.",
  partien: "{n, Partie, Partien} gespielt",
  bewerbe: "{n, Bewerb, Bewerbe}",
  bilanz: "Bilanz",
  wertung: "Deine Wertung",
  beste: "Beste Wertung {itn} am {datum}",
  spanne: "{von} bis {bis}",
  nochBisNote: "Noch {n} bis zur Note",
  wischen: "Wischen für die nächste Karte",
  teilen: "Karte teilen",
};
