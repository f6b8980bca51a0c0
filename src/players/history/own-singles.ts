import { mean } from "@/common/numbers";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PlayerStatCounters, ScoreState, SetScore } from "@/engine/types";
import type { MatchEvaluation } from "@/matches/evaluation/types";
import { pct } from "@/matches/statistics/comparison";
import { istSelbePerson } from "@/store/local-matches";
import { sideToPlayer } from "@/store/match-config";
import type { MatchRow } from "@/store/types";

/** A decided singles match on this device, seen from one of its players. Shares and rates are whole per cent. */
export interface OwnSinglesRow {
  match: MatchRow;
  opponent: string;
  won: boolean;
  stats: PlayerStatCounters;
  /** The player's part of all points. */
  share: number;
  /** The points of both players; none in a match of which only the result was entered. */
  totalPoints: number;
  ueRate: number;
  winnerRate: number;
  /** Null without a first serve. */
  serve1: number | null;
  /** Null without a break point. */
  bpRate: number | null;
  tbWon: number;
  tbPlayed: number;
}

const rateOf = (part: number, whole: number) => (whole > 0 ? pct(part, whole) : null);

const wasTiebreak = ({ wonBy, kind, tiebreak }: SetScore) =>
  wonBy !== undefined && (kind === "match_tiebreak" || tiebreak !== undefined);

/** Null where nobody of that name played, or the log makes no sense. The name must be folded already. */
export function ownSinglesRow(
  match: MatchRow,
  evaluation: (Pick<MatchEvaluation, "stats"> & { state: Pick<ScoreState, "sets"> }) | undefined,
  folded: string,
): OwnSinglesRow | null {
  const person = match.players.find(({ display_name }) => istSelbePerson(display_name, folded));
  if (!person || !evaluation) return null;
  const own = sideToPlayer(person.side);
  const { P1, P2 } = evaluation.stats.perPlayer;
  const stats = own === "P1" ? P1 : P2;
  const totalPoints = P1.pointsWon + P2.pointsWon;
  const tiebreaks = evaluation.state.sets.filter(wasTiebreak);
  return {
    match,
    opponent: match.players.find(({ side }) => side !== person.side)?.display_name || "—",
    won: match.winner_side === person.side,
    stats,
    share: pct(stats.pointsWon, totalPoints),
    totalPoints,
    ueRate: pct(totalUnforced(stats), stats.pointsPlayed),
    winnerRate: pct(totalWinners(stats), stats.pointsPlayed),
    serve1: rateOf(stats.firstServeIn, stats.firstServeTotal),
    bpRate: rateOf(stats.breakPointsWon, stats.breakPoints),
    tbWon: tiebreaks.filter(({ wonBy }) => wonBy === own).length,
    tbPlayed: tiebreaks.length,
  };
}

/** The mean as a whole number; null of nothing. */
export const meanOf = (values: readonly number[]): number | null =>
  values.length > 0 ? Math.round(mean(values)) : null;

/** The mean share of the points, over the matches of which the points are known. */
export const meanShare = (rows: readonly OwnSinglesRow[]): number | null =>
  meanOf(rows.filter(({ totalPoints }) => totalPoints > 0).map(({ share }) => share));
