import { todayUtc } from "@/common/days";
import type { OetvTournamentRow } from "@/federation/types";
import { kalendertageBis } from "@/i18n/dates";
import type { Language } from "@/i18n/language";
import { translate } from "@/i18n/translate";

type Days = Pick<OetvTournamentRow, "start_date" | "end_date">;

export function istTurnierVorbei({ start_date, end_date }: Days, today: string | Date = new Date()): boolean {
  const day = typeof today === "string" ? today : todayUtc(today);
  return (end_date ?? start_date ?? "9999") < day;
}

/** The time that the calendar files a tournament under: a running one stands in the current month. */
export function kalenderDatum({ start_date, end_date }: Days, now: Date = new Date()): string | null {
  const today = todayUtc(now);
  const isRunning = (!start_date || start_date < today) && !!end_date && end_date >= today;
  return isRunning ? now.toISOString() : start_date;
}

/** How long entries stay open; "schweigen" says nothing about a deadline that has passed. */
export function meldeschlussLabel(
  deadline: string | null,
  lang: Language,
  modus: "sagen" | "schweigen" = "sagen",
  now: Date = new Date(),
): string | null {
  const left = Date.parse(deadline ?? "") - now.getTime();
  if (Number.isNaN(left)) return null;
  if (left < 0) return modus === "schweigen" ? null : translate(lang, "oetv.deadlinePast");
  const n = kalendertageBis(deadline, now);
  if (n === null) return null;
  if (n <= 0) return translate(lang, "oetv.deadlineToday");
  return n === 1 ? translate(lang, "oetv.deadlineTomorrow") : translate(lang, "oetv.deadlineIn", { n });
}
