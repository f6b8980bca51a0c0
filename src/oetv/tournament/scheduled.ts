import { verbandsPlatzhalter, wienerKalendertag } from "@/i18n/dates";
import { fmtDate, fmtDateTime, fmtWeekdayShort, fmtWeekdayTime } from "@/i18n/formats";
import type { Language } from "@/i18n/language";

/** The day of a match whose time the federation has left open; it is a day in Vienna. */
function openDay(scheduled: string | null): string | null {
  const day = verbandsPlatzhalter(scheduled) ? wienerKalendertag(scheduled) : null;
  if (!day) return null;
  const two = (value: number) => String(value).padStart(2, "0");
  return `${day.jahr}-${two(day.monat)}-${two(day.tag)}`;
}

/** "Mi., 5. März, 09:05", or the day alone; empty without one. */
export function timeText(scheduled: string | null, lang: Language): string {
  const day = openDay(scheduled);
  return day ? fmtWeekdayShort(day, lang) : fmtWeekdayTime(scheduled, lang);
}

/** "05.03.2025, 09:05", or the day alone; null without one. */
export function shortTimeText(scheduled: string | null, lang: Language): string | null {
  const day = openDay(scheduled);
  if (day) return fmtDate(day, lang);
  return scheduled && fmtDateTime(scheduled, lang);
}
