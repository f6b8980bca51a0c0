import { mean, sum } from "@/common/numbers";
import { gehoertZuDisziplin, nachDisziplin } from "../discipline";
import { countsInRecord, zaehltAlsSieg } from "../rating/itn";
import type { OetvMatchRow } from "../types";

/** Fixed-point rounding for sums; unlike the rating rules it rounds both signs alike. */
const fixed3 = (value: number) => Number(value.toFixed(3));

/** Which results to set aside: they count for the rating until the player discards them. */
export interface DiscardAdvice {
  remaining: number;
  discardableNow: number;
  /** Discardable results, worst first. */
  picks: OetvMatchRow[];
  /** The three results that cost most, discardable or not. */
  costliest: OetvMatchRow[];
  approxGain: number;
  /** Results cost rating, but none may be discarded. */
  locked: boolean;
}

export function oetvDiscardAdvice(rows: readonly OetvMatchRow[]): DiscardAdvice {
  const cost = (row: OetvMatchRow) => row.itn_delta ?? 0;
  const worsening = rows.filter((row) => cost(row) > 0 && !row.discarded).sort((a, b) => cost(b) - cost(a));
  const picks = worsening.filter((row) => row.allowed_to_discard);
  return {
    remaining: picks.length,
    discardableNow: picks.length,
    picks,
    costliest: worsening.slice(0, 3),
    approxGain: fixed3(sum(picks.map(cost))),
    locked: picks.length === 0 && worsening.length > 0,
  };
}

export interface OetvMatchSummary {
  matches: number;
  wins: number;
  losses: number;
  singles: number;
  doubles: number;
  tournaments: number;
  opponents: number;
  itnNet: number;
  avgOpponentItn: number | null;
  winsVsStronger: number;
}

/** `itn` is today's; it stands in where the rating before a match is not known. */
export function summarizeOetvMatches(
  rows: readonly OetvMatchRow[],
  itn: number | null | undefined,
): OetvMatchSummary {
  const counted = rows.filter(countsInRecord);
  const wins = counted.filter((row) => row.has_won).length;
  const opponentItns = rows.flatMap((row) => row.opponent_itn ?? []);
  const distinct = (values: (string | null)[]) => new Set(values.filter(Boolean)).size;
  return {
    matches: counted.length,
    wins,
    losses: counted.length - wins,
    singles: nachDisziplin(counted, "einzel").length,
    doubles: nachDisziplin(counted, "doppel").length,
    tournaments: distinct(rows.map((row) => row.tournament)),
    opponents: distinct(rows.map((row) => row.opponent_id)),
    itnNet: fixed3(sum(rows.map((row) => row.itn_delta ?? 0))),
    avgOpponentItn: opponentItns.length > 0 ? fixed3(mean(opponentItns)) : null,
    winsVsStronger: rows.filter((row) => hasBeatenStronger(row, itn)).length,
  };
}

function hasBeatenStronger(row: OetvMatchRow, itn: number | null | undefined): boolean {
  const own = row.itn_before ?? itn;
  if (own == null || row.opponent_itn == null) return false;
  const won = gehoertZuDisziplin(row, "einzel") && zaehltAlsSieg(row.has_won, row.result);
  return won && row.opponent_itn < own;
}
