/**
 * Labels the player's results, filtered by federation or self-tracked matches.
 */
export const myResults = {
  title: "Meine Ergebnisse",
  all: "Alle",
  federation: "Verband",
  tracked: "Mitgeschrieben",
  record: "Bilanz",
  rate: "Quote",
  empty: "Hier ist noch nichts.",
};
