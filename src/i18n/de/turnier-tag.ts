export const turnierTag = {
  titel: "Heute im Turnier",
  ergebnisse: "{n} Ergebnisse",
  offen: "{n} noch offen",
  mehr: "+{n} weitere in der Auslosung",
  nochOffen: "Noch kein Ergebnis in diesem Bewerb.",
  du: "Du:",
  duErgebnis: "{score} gegen {gegner}",
  duOffen: "{zeit} gegen {gegner}",
  heute: "heute",
  nichtsHeute: "Heute keine Partien in deinen Turnieren.",
  keineTurniere: "Merk dir ein Turnier oder melde dich an, dann stehen die Tagesergebnisse hier.",
};
