/**
 * Words the editor for a personal note on a result card. Its texts keep one promise throughout:
 * writing or deleting a note leaves the result untouched, and in doubles each player owns a
 * separate note.
 */
export const enrich = {
  title: "Notiz dazuschreiben",
  hint: "Das Ergebnis bleibt, wie es ist. Was du schreibst, steht mit deinem Namen darunter. Im Doppel schreibt jeder seine eigene Notiz.",
  placeholder: "Wie war’s? Ein Satz zum Match …",
  save: "Speichern",
  empty: "Schreib etwas oder häng ein Foto an.",
  delete: "Meine Notiz löschen",
  gone: "Diese Karte gibt es nicht mehr.",
  deleteTitle: "Notiz löschen?",
  deleteBody: "Dein Text und dein Foto verschwinden von dieser Karte. Das Ergebnis bleibt.",
};
