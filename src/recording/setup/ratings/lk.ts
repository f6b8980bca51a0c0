// Arithmetic of the German LK: a lower value is a better player, and only a win changes it.

import { clamp } from "@/common/numbers";
import type { SetupConfig } from "@/recording/setup/format/setup-config";

/** A singles winner's new value stays within this. */
const BEST = 1.5;
const WORST = 25;

/** Makes a step at LK 1.5 cost 1000 points. */
const K = 22.26643598615917;

/** Points for a win, by how much weaker the winner was rated. */
export function lkPoints(difference: number): number {
  const d = difference;
  if (d <= -4) return 10;
  if (d <= -2) return 1.25 * d ** 3 + 15 * d ** 2 + 60 * d + 90;
  if (d <= 4) return 15 * d + 50;
  if (d <= 6) return -3.75 * d ** 2 + 45 * d - 10;
  return 125;
}

/** The points that lift a player by one whole LK. */
export function lkHurdle(lk: number): number {
  const base = 10 * (30 - lk);
  return lk >= 10 ? base : base + K * ((20 * (5 - lk)) / lk ** 2 + 1);
}

export function lkProjection(winner: number, loser: number, weight = 1) {
  const points = lkPoints(winner - loser);
  const improvement = (weight * points) / lkHurdle(winner);
  return { points, improvement, winnerNew: clamp(winner - improvement, BEST, WORST) };
}

/** Both values are the means of a pair. */
export function lkDoublesProjection(winners: number, losers: number, weight = 1) {
  const points = lkPoints(winners - losers);
  return { points, improvement: (0.5 * weight * points) / lkHurdle(winners) };
}

/** Only full matches count in full. */
export function lkWeight(config: SetupConfig): 1 | 0.75 {
  const { best_of, games_per_set, tiebreak_at, whistle_mode } = config;
  const fullSets = games_per_set >= 6 && (tiebreak_at === null || tiebreak_at === games_per_set);
  return !whistle_mode && best_of >= 3 && fullSets ? 1 : 0.75;
}

/** The LK is cut to one decimal, never rounded. */
export const truncLk = (value: number): number => Math.floor((value + 1e-9) * 10) / 10;

export const fmtLk = (value: number): string => `LK ${truncLk(value).toFixed(1).replace(".", ",")}`;

export const fmtLkDelta = (improvement: number): string => `−${improvement.toFixed(2).replace(".", ",")}`;
