import type { konto as de } from "@/i18n/de/va/konto";

export const konto: typeof de = {
  titel: "",
  gastModus: "",
  profilBearbeitenText: "",
  gast: {
    knopf: "",
    uebernahme: "",
    spaeter: "",
  },
  verknuepfungen: {
    titel: "",
    oetv: "",
    glta: "",
    oetvVerknuepft: "",
    gltaVerknuepft: "",
    oetvVerknuepfen: "",
    weitere: "",
    weitereText: "",
  },
  kontakte: {
    titel: "",
    anfragen: "",
    gltaProfileText: "Lobbit players on the tour",
  },
  aufzeichnungen: {
    titel: "",
    text: "",
    filterAlle: "",
    filterIch: "",
    filterAndere: "",
  },
  einstellungen: {
    titel: "",
    app: "",
    appText: "",
  },
  verwaltung: {
    titel: "",
  },
  profilBearbeiten: {
    verbaende: "",
    oetvText: "",
    gltaText: "",
    keine: "",
    verknuepfen: "",
  },
  freunde: {
    suchen: "",
    weitere: "",
    weitereText: "",
  },
  aktuelles: {
    schreiben: "",
    beitrag: "",
    gegen: "vs. {name}",
    nurEigene: "",
  },
};
