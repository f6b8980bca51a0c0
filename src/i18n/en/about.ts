import type { about as de } from "@/i18n/de/about";

export const about: typeof de = {
  tagline: "",
  madeBy: "",
  madeByHint: "",
  privacy: "",
  contact: "",
  copyrightJahr: "",
  title: "About Lobbit",
};
