import type { finish as de } from "@/i18n/de/finish";

export const finish: typeof de = {
  winner: "",
  finalist: "",
  winnerA11y: "",
  finalistA11y: "",
};
