import type { radar as de } from "@/i18n/de/radar";

export const radar: typeof de = {
  title: "",
  recent: "",
  overall: "",
  single: "",
  hint: "",
  firstServe: "",
  serviceWon: "",
  returnWon: "",
  breakConv: "",
  winnerRate: "",
  fewErrors: "",
};
