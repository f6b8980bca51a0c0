export const turnierTag = {
  titel: "",
  ergebnisse: "",
  offen: "",
  mehr: "",
  nochOffen: "",
  du: "",
  duErgebnis: "",
  duOffen: "",
  heute: "",
  nichtsHeute: "",
  keineTurniere: "",
};
