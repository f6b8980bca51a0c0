/**
 * Words the list of favourites' results, including its empty state. siege and pleiten choose
 * singular or plural by count and keep the number in both arms, giving "1 Sieg" or "3 Siege".
 */
export const favResults = {
  gegen: "gegen",
  title: "Ergebnisse deiner Favoriten",
  laeuft: "läuft gerade",
  mit: "mit {name}",
  ohneNamen: "Ohne Turnierangabe",
  emptyTitle: "Noch kein Match von deinen Favoriten",
  emptyBody: "Sobald sie bei einem Turnier antreten, stehen die Ergebnisse hier.",
  siege: "{s, #\u00a0Sieg, #\u00a0Siege}",
  pleiten: "{n, #\u00a0Niederlage, #\u00a0Niederlagen}",
};
