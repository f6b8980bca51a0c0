import { groupBy } from "@/common/group-by";
import { zaehlt } from "./tour-match";
import type { TourBalance, TourMatch } from "./types";

export const isWin = (match: TourMatch): boolean => zaehlt(match) && match.won === true;
export const isLoss = (match: TourMatch): boolean => zaehlt(match) && match.won === false;

export function balanceOf(matches: readonly TourMatch[]): TourBalance {
  const wins = matches.filter(isWin).length;
  const losses = matches.filter(isLoss).length;
  const counted = wins + losses;
  return { matches: matches.length, wins, losses, rate: counted > 0 ? wins / counted : null };
}

/**
 * The longest run of wins, and the run of wins or losses that goes on. `matches` are oldest first, but the order within a
 * day is unknown at the ÖTV: a day with wins and losses ends either run there.
 */
export function streaks(matches: readonly TourMatch[]): { best: number; current: number } {
  let best = 0;
  let current = 0;
  const steps = groupBy<TourMatch, unknown>(matches, (match) =>
    match.source === "oetv" ? match.date : match,
  );
  for (const played of steps.values()) {
    const { wins, losses } = balanceOf(played);
    if (wins > 0 && losses > 0) current = 0;
    else if (wins > 0) current = Math.max(current, 0) + wins;
    else if (losses > 0) current = Math.min(current, 0) - losses;
    best = Math.max(best, current);
  }
  return { best, current };
}
