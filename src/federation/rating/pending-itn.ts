import { compareText } from "@/common/compare-text";
import { tagPlus } from "@/common/days";
import { gehoertZuDisziplin } from "../discipline";
import type { OetvMatchRow, OetvPlayerMatchRow } from "../types";
import { erwarteterStand, ITN_TOLERANCE, istKampflos, itnOutcome, round3, wirksameAenderung } from "./itn";

// The federation rates matches days after they were played. Until then we replay them on top of the official ITN.

/** A match as the federation lists it. `itn_after` is known of the account's own matches only. */
export type WertbareZeile = Partial<
  Pick<
    OetvPlayerMatchRow,
    "played_on" | "won" | "result" | "fed_rank_delta" | "opponent_rank" | "single" | "fed_rank" | "discarded"
  > &
    Pick<OetvMatchRow, "itn_after">
>;

export interface PendingItnProjection {
  /** How many matches are not rated yet. */
  matches: number;
  projiziert: number;
  delta: number;
}

const LOOKBACK_DAYS = 30;
/** Older matches without a rating never got one. */
const RATED_SINCE = "2023-01-01";
const COUNTED_CHANGE = 0.01;
const WALKOVER_LOSS = { einzel: 0.1, doppel: 0.012 };

export const alsWertbareZeile = (row: OetvMatchRow): WertbareZeile => ({
  played_on: row.played_on,
  won: row.has_won,
  result: row.result,
  fed_rank_delta: row.itn_delta,
  opponent_rank: row.opponent_itn,
  single: row.single,
  fed_rank: row.itn_before,
  itn_after: row.itn_after,
  discarded: row.discarded,
});

const istGewertet = ({ fed_rank, itn_after }: WertbareZeile): boolean =>
  fed_rank != null || itn_after != null;

/** What a match did to the rating: 0 where it left it as it was, null while the federation has not worked it out. */
export function ratedChange(row: WertbareZeile): number | null {
  const change = row.fed_rank_delta ?? 0;
  return istGewertet(row) || Math.abs(change) >= ITN_TOLERANCE ? change : null;
}

const dayOf = (row: WertbareZeile): string => row.played_on?.slice(0, 10) ?? "";

/** Whether the federation has yet to rate a match. */
export const awaitsRating = (row: WertbareZeile): boolean =>
  !row.discarded && ratedChange(row) === null && dayOf(row) >= RATED_SINCE;

/** 0.5 for short sets or a single one. A match tiebreak is no set. */
export function gewichtAusErgebnis(result: string | null | undefined): 1 | 0.5 {
  const sets = (result ?? "").split(/\s+/).flatMap((token) => {
    const [, a, b] = /^(\d+):(\d+)$/.exec(token) ?? [];
    const games = Math.max(Number(a), Number(b));
    return games < 10 ? games : [];
  });
  if (sets.length === 0) return 1;
  return sets.length === 1 || Math.max(...sets) <= 4 ? 0.5 : 1;
}

/** What the match will do to a player who stands at `itn`; null when that cannot be told. */
export function erwarteteAenderung(row: WertbareZeile, itn: number): number | null {
  const { won, result, opponent_rank: opponent } = row;
  if (won == null) return null;
  const isDoubles = gehoertZuDisziplin(row, "doppel");
  if (istKampflos(result)) {
    return won ? 0 : wirksameAenderung(itn, WALKOVER_LOSS[isDoubles ? "doppel" : "einzel"]);
  }
  if (!result?.trim() || isDoubles || opponent == null) return null;
  const weight = gewichtAusErgebnis(result);
  const change = won
    ? itnOutcome(itn, opponent, false, false, weight).winnerChange
    : itnOutcome(opponent, itn, false, false, weight).loserChange;
  return wirksameAenderung(itn, change);
}

/** Where the official ITN will stand once the latest matches are rated; null when none is waiting. */
export function pendingItn(
  itn: number | null,
  rows: readonly WertbareZeile[],
  today: string,
): PendingItnProjection | null {
  if (itn === null) return null;
  const from = tagPlus(today, -LOOKBACK_DAYS) ?? today;
  const waiting = rows
    .filter((row) => dayOf(row) >= from && dayOf(row) <= today && awaitsRating(row))
    .sort((a, b) => compareText(a.played_on ?? "", b.played_on ?? ""));

  let projiziert = itn;
  let matches = 0;
  let walkoverDay: string | null = null;
  for (const row of waiting) {
    const isWalkoverLoss = row.won === false && istKampflos(row.result);
    // Whoever misses a whole day is charged once.
    if (isWalkoverLoss && dayOf(row) === walkoverDay) continue;
    const change = erwarteteAenderung(row, projiziert);
    if (change === null || Math.abs(change) < COUNTED_CHANGE) continue;
    if (isWalkoverLoss) walkoverDay = dayOf(row);
    projiziert = erwarteterStand(projiziert, change);
    matches += 1;
  }
  return matches > 0 ? { matches, projiziert, delta: round3(projiziert - itn) } : null;
}
