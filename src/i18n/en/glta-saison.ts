import type { gltaSaison as de } from "@/i18n/de/glta-saison";

export const gltaSaison: typeof de = {
  partnerAlle: "",
  titel: "Your GLTA tour {jahr}",
  satz: "",
  saetze: "",
  saetzeSub: "",
  titelTitel: "",
  reise: "",
  turniere: "",
  laender: "",
  staedte: "",
  tiefeTitel: "",
  tiefeZeile: "",
  makellos: "",
  partner: "",
  leerTitel: "",
  leerText: "",
  grenze: "",
  einstiegHint: "Travels, titles and tournament depth of your tour.",
};
