import type { quick as de } from "@/i18n/de/quick";

export const quick: typeof de = {
  title: "",
  scorePh: "",
  scoreHint: "",
  shortFormat: "",
  scoreInvalid: "",
  winnerMismatchTitle: "",
  winnerMismatchBody: "",
  winnerMismatchConfirm: "",
};
