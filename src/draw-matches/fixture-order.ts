import { compareText } from "@/common/compare-text";
import { viennaDay } from "@/i18n/dates";
import type { ScheduledDrawMatch } from "./suggestions";

type Scheduled = Pick<ScheduledDrawMatch, "scheduled" | "turnier" | "match_key">;

const turnierTag = (day: string | null | undefined): string | null => day?.slice(0, 10) || null;

/** The day on which a match can be played at the earliest; null when nobody knows. */
export function ansetzungsTag({ scheduled, turnier }: Scheduled, today: string): string | null {
  const day = viennaDay(scheduled) ?? turnierTag(turnier?.start_date);
  return day && day < today ? today : day;
}

function isOpen({ scheduled, turnier }: Scheduled, today: string): boolean {
  const last = viennaDay(scheduled) ?? turnierTag(turnier?.end_date || turnier?.start_date);
  return !last || last >= today;
}

/** The matches that are still to be played, next one first; on one day those with a time come first. */
export function sortierteAnsetzungen<Row extends Scheduled>(rows: readonly Row[], today: string): Row[] {
  const LAST = "9999";
  return rows
    .filter((row) => isOpen(row, today))
    .sort(
      (a, b) =>
        compareText(ansetzungsTag(a, today) ?? LAST, ansetzungsTag(b, today) ?? LAST) ||
        compareText(a.scheduled ?? LAST, b.scheduled ?? LAST) ||
        compareText(a.match_key, b.match_key),
    );
}
