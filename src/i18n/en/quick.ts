import type { quick as de } from "@/i18n/de/quick";

export const quick: typeof de = {
  title: "Result only",
  scorePh: "",
  scoreHint: "",
  shortFormat: "",
  scoreInvalid: "Format like 6:4 3:6 [10:7] — sets separated by spaces.",
  winnerMismatchTitle: "Check winner",
  winnerMismatchBody: "The set score says {scoreWinner} won — save as a win for {chosen} anyway?",
  winnerMismatchConfirm: "Save anyway",
};
