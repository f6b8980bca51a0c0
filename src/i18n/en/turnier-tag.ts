import type { turnierTag as de } from "@/i18n/de/turnier-tag";

export const turnierTag: typeof de = {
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
