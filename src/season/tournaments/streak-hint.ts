import type { Translate } from "@/i18n/translate";

/** How many matches in a row were won or lost last. */
export function streakHint(current: number, t: Translate): string | null {
  if (current === 0) return null;
  return current > 0 ? t("tourStats.streakOn", { n: current }) : t("tourStats.streakOff", { n: -current });
}
