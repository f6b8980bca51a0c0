/*
 * Words the entry of a finished match as a typed score, with hints on the notation and a check of
 * the winner.
 */
import type { quick as de } from "@/i18n/de/quick";

/**
 * Placeholder, hint and error share one sample score, so all three must change if the notation
 * does. A winner who does not fit the score leads to a question, not a refusal.
 */
export const quick: typeof de = {
  title: "Result only",
  scorePh: "6:4 3:6 [10:7]",
  scoreHint: "Separate sets with spaces; match tiebreak in brackets: 6:4 3:6 [10:7], set tiebreak: 7:6(5).",
  shortFormat: "Short format detected (sets to 4) — counts 50% towards the rating.",
  scoreInvalid: "Format like 6:4 3:6 [10:7] — sets separated by spaces.",
  winnerMismatchTitle: "Check winner",
  winnerMismatchBody: "The set score says {scoreWinner} won — save as a win for {chosen} anyway?",
  winnerMismatchConfirm: "Save anyway",
};
