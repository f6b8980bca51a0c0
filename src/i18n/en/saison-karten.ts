import type { saisonKarten as de } from "@/i18n/de/saison-karten";

export const saisonKarten: typeof de = {
  titel: "",
  kopf: "",
  leer: "",
  partien: "",
  bilanz: "",
  wertung: "",
  beste: "",
  spanne: "",
  nochBisNote: "",
  wischen: "",
  teilen: "",
};
