import type { konto as de } from "@/i18n/de/va/konto";

export const konto: typeof de = {
  titel: "",
  gastModus: "",
  profilBearbeitenText: "",
  gast: {
    knopf: "",
    uebernahme: "Your recordings so far are kept and will belong to your account after signing in.",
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
    titel: "My recordings",
    text: "",
    filterAlle: "All",
    filterIch: "I play",
    filterAndere: "For others",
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
