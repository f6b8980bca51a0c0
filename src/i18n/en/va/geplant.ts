import type { geplant as de } from "@/i18n/de/va/geplant";

export const geplant: typeof de = {
  titel: "",
  terminOffen: "Date to be announced",
  duelleHinweis: "",
  punktanalyse: "",
  punktanalyseText: "",
  division: "",
  modusZaehlt: "",
  zumTurnier: "",
  zumTurnierText: "",
  hinweis: "",
  aufzeichnungen: "",
  aufzeichnungOeffnen: "",
  aufzeichnungOeffnenText: "",
  aufzeichnungFortsetzenText: "",
  frueherePaarung: "",
  quelle: {
    itn: "ÖTV schedule · no result yet",
    glta: "GLTA schedule · no result yet",
    itnLive: "ÖTV schedule · being recorded right now",
    itnErgebnis: "ÖTV result",
    gltaErgebnis: "GLTA result",
    itnPrognose: "ITN change is a forecast until the federation calculates",
  },
  umlosung: {
    titel: "",
    text: "",
  },
  ueberholt: {
    titel: "",
    text: "",
  },
  fehler: {
    titel: "",
  },
};
