/*
 * English badges for tournament winner and runner-up, with fuller A11y wordings.
 */
import type { finish as de } from "@/i18n/de/finish";

export const finish: typeof de = {
  winner: "Title",
  finalist: "Final",
  winnerA11y: "Won the tournament",
  finalistA11y: "Reached the final, runner-up",
};
