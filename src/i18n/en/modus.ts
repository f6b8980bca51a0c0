import type { modus as de } from "@/i18n/de/modus";

export const modus: typeof de = {
  nurTiebreaks: "",
  zahl_ein: "",
  zahl_zwei: "",
  zahl_drei: "",
  saetze: "",
  startstand: "",
  tiebreakBei: "",
  entscheidung: "",
  entscheidungEinsatz: "",
  dritterVoll: "",
  ohneVorteil: "",
};
