import type { ausblick as de } from "@/i18n/de/ausblick";

export const ausblick: typeof de = {
  titel: "",
  alleSiege: "",
  alleNiederlagen: "",
  hinweis: "",
};
