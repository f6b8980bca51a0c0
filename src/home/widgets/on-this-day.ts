/*
 * Picks a match from the user's mirrored ÖTV matches that was played on today's month and day in
 * an earlier year. findeRueckblick works on plain rows and a given day, and ladeRueckblick feeds
 * it the real ones.
 */
import { listOetvMatches } from "@/federation/oetv/mirror";
import { istKampflos } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";
import { heuteLokal } from "@/i18n/formats";

type Played = Pick<OetvMatchRow, "played_on" | "has_won" | "result">;

export interface OnThisDay<Row extends Played = OetvMatchRow> {
  partie: Row;
  /** How many years ago. */
  jahre: number;
}

/** A match of this calendar day in the latest year that has one; a win if there was any. */
export function findeRueckblick<Row extends Played>(
  rows: readonly Row[],
  today: string,
): OnThisDay<Row> | null {
  const yearOf = ({ played_on }: Played) => Number(played_on?.slice(0, 4));
  const year = Number(today.slice(0, 4));
  // Characters 5 to 10 of an ISO date are month and day, "03-07" in "2024-03-07". Rows without a
  // date fail this comparison, so yearOf gives a number for the rest.
  const decided = rows.filter(
    (row) =>
      row.played_on?.slice(5, 10) === today.slice(5, 10) &&
      yearOf(row) !== year &&
      row.has_won !== null &&
      !istKampflos(row.result),
  );
  // With no rows left this is -Infinity; ofYear is then empty and the result null.
  const latest = Math.max(...decided.map(yearOf));
  const ofYear = decided.filter((row) => yearOf(row) === latest);
  const partie = ofYear.find((row) => row.has_won) ?? ofYear[0];
  return partie ? { partie, jahre: year - latest } : null;
}

export const ladeRueckblick = async (): Promise<OnThisDay | null> =>
  findeRueckblick(await listOetvMatches(), heuteLokal());
