/*
 * Works out both possible results of a match, first a win of side A, then one of side B, and
 * formats them for display. Players are looked up by name, and the format of the match enters
 * through one weight used for both results.
 */
import type { SetupConfig } from "@/recording/setup/format/setup-config";
import type { Discipline } from "@/store/types";
import { fmtLk, fmtLkDelta, lkDoublesProjection, lkProjection, lkWeight } from "./lk";

export interface LkLine {
  name: string;
  change: string;
  after: string;
}

export interface LkOutcome {
  /** The names of the winning side. */
  names: string;
  /** What the win does to each of its players. */
  lines: LkLine[];
}

/**
 * A player whose LK is known; the arithmetic below takes no others.
 */
type Rated = { name: string; lk: number };

function singles(winner: Rated, loser: Rated, weight: number): LkOutcome {
  const { points, improvement, winnerNew } = lkProjection(winner.lk, loser.lk, weight);
  const after = `→ ${fmtLk(winnerNew)}  (${Math.round(points)} P.)`;
  return { names: winner.name, lines: [{ name: winner.name, change: fmtLkDelta(improvement), after }] };
}

/**
 * A pair is rated by the average of its two values.
 */
const mean = ([first, second]: readonly [Rated, Rated]) => (first.lk + second.lk) / 2;

function doubles(winners: [Rated, Rated], losers: [Rated, Rated], weight: number): LkOutcome {
  // Both winners gain the same step. With 10 and 12 against 11 and 13 the means are 11 and 12: 35
  // points, halved, over a hurdle of 190 give 0.09.
  const { improvement } = lkDoublesProjection(mean(winners), mean(losers), weight);
  return {
    names: winners.map(({ name }) => name).join(" / "),
    lines: winners.map(({ name, lk }) => ({
      name,
      change: fmtLkDelta(improvement),
      after: `→ ${fmtLk(lk - improvement)}`,
    })),
  };
}

/** What a win of either side is worth, or null while an LK is missing. Side A's players come first. */
export function lkOutlook(
  names: readonly string[],
  values: ReadonlyMap<string, number | null>,
  discipline: Discipline,
  config: SetupConfig,
): LkOutcome[] | null {
  // Players without a value drop out, so the list gets too short and the checks below return null.
  const players = names.flatMap((name): Rated[] => {
    const lk = values.get(name) ?? null;
    return lk === null ? [] : [{ name, lk }];
  });
  const [a, b, c, d] = players;
  const weight = lkWeight(config);
  if (discipline === "singles") return a && b ? [singles(a, b, weight), singles(b, a, weight)] : null;
  return a && b && c && d ? [doubles([a, b], [c, d], weight), doubles([c, d], [a, b], weight)] : null;
}
