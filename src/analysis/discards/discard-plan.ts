import { sum } from "@/common/numbers";
import { ITN_MIN, round3 } from "@/federation/rating/itn";
import type { OetvMatchRow } from "@/federation/types";

/** A result that made the rating worse. */
export interface DiscardCandidate {
  matchKey: string;
  playedOn: string;
  tournament: string | null;
  opponent: string | null;
  result: string | null;
  /** What it cost. */
  kosten: number;
  /** The federation lets the player discard it. */
  frei: boolean;
}

export interface DiscardPlan {
  /** The dearest first: all that the plan counts on now, and others beside them. */
  kandidaten: DiscardCandidate[];
  /** With what the federation has released. */
  gewinnJetzt: number;
  /** If everything were released. */
  gewinnMoeglich: number;
  projiziertJetzt: number | null;
  projiziertMoeglich: number | null;
}

const SHOWN_MIN = 3;

const dearestFirst = (a: DiscardCandidate, b: DiscardCandidate) => b.kosten - a.kosten;

/** Which results are worth discarding; null where none can be, or none would help. */
export function streichPlan(
  rows: readonly OetvMatchRow[],
  itn: number | null,
  offen: number,
): DiscardPlan | null {
  if (offen <= 0) return null;
  const candidates = rows
    .filter(({ discarded, itn_delta }) => !discarded && (itn_delta ?? 0) > 0)
    .map(candidateFrom)
    .sort(dearestFirst);
  if (candidates.length === 0) return null;
  const gain = (list: readonly DiscardCandidate[]) =>
    round3(sum(list.slice(0, offen).map(({ kosten }) => kosten)));
  const projected = (won: number) => (itn === null ? null : Math.max(ITN_MIN, round3(itn - won)));
  const released = candidates.filter(({ frei }) => frei).slice(0, offen);
  const others = candidates.filter((candidate) => !released.includes(candidate));
  const places = Math.max(offen, SHOWN_MIN) - released.length;
  const gewinnJetzt = gain(released);
  const gewinnMoeglich = gain(candidates);
  return {
    kandidaten: [...released, ...others.slice(0, places)].sort(dearestFirst),
    gewinnJetzt,
    gewinnMoeglich,
    projiziertJetzt: projected(gewinnJetzt),
    projiziertMoeglich: projected(gewinnMoeglich),
  };
}

const candidateFrom = (row: OetvMatchRow): DiscardCandidate => ({
  matchKey: row.match_key,
  playedOn: (row.played_on ?? "").slice(0, 10),
  tournament: row.tournament,
  opponent: row.opponent_name,
  result: row.result,
  kosten: row.itn_delta ?? 0,
  frei: row.allowed_to_discard === true,
});
