/**
 * Summarises today's tournament results in German. du is a lead-in for the user's own line, which
 * continues with a score in duErgebnis or a time in duOffen, as in "Du: 6:4 6:3 gegen …".
 */
export const turnierTag = {
  titel: "Heute im Turnier",
  ergebnisse: "{n, #\u00a0Ergebnis, #\u00a0Ergebnisse}",
  offen: "{n}\u00a0noch offen",
  mehr: "+{n}\u00a0weitere in der Auslosung",
  nochOffen: "Noch kein Ergebnis in diesem Bewerb.",
  du: "Du:",
  duErgebnis: "{score} gegen {gegner}",
  duOffen: "{zeit} gegen {gegner}",
  heute: "heute",
  nichtsHeute: "Heute keine Partien in deinen Turnieren.",
  keineTurniere: "Merk dir ein Turnier oder melde dich für eines, dann stehen die Tagesergebnisse hier.",
};
