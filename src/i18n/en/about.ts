import type { about as de } from "@/i18n/de/about";

export const about: typeof de = {
  tagline: "From club match to tournament",
  madeBy: "Made by",
  madeByHint: "We play ourselves and wanted an app just like this.",
  privacy: "Privacy policy",
  contact: "Write to us",
  copyrightJahr: "©\u00a0{jahr}",
  title: "About Lobbit",
};
