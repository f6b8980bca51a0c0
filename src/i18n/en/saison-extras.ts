import type { saisonExtras as de } from "@/i18n/de/saison-extras";

export const saisonExtras: typeof de = {
  titel: "",
  staerkste: "",
  itnBesiegter: "",
  itnBesiegterSub: "",
  eng: "",
  engSub: "",
  glatt: "",
  glattSub: "",
  bagels: "",
  bagelsSub: "",
  chancenlosTitel: "",
  chancenlos: "",
};
