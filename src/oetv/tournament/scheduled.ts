import { verbandsPlatzhalter, viennaClock } from "@/i18n/dates";
import { fmtDate, fmtDateTime, fmtWeekdayShort, fmtWeekdayTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";

/** "Mi., 5. März, 09:05", or the day alone; empty without one. */
export function timeText(scheduled: string | null, lang: Language): string {
  const format = verbandsPlatzhalter(scheduled) ? fmtWeekdayShort : fmtWeekdayTime;
  return format(viennaClock(scheduled), lang);
}

/** "05.03.2025, 09:05", or the day alone; null without one. */
export function shortTimeText(scheduled: string | null, lang: Language): string | null {
  const format = verbandsPlatzhalter(scheduled) ? fmtDate : fmtDateTime;
  return scheduled && format(viennaClock(scheduled), lang);
}
