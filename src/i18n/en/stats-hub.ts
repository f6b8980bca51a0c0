/*
 * Supplies the opponent label, singular or plural depending on {n}.
 */
import type { statsHub as de } from "@/i18n/de/stats-hub";

export const statsHub: typeof de = {
  gegner: "{n, Opponent, Opponents}",
};
