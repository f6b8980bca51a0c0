import type { finish as de } from "@/i18n/de/finish";

export const finish: typeof de = {
  winner: "Title",
  finalist: "Final",
  winnerA11y: "",
  finalistA11y: "",
};
