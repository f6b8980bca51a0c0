import { zaehlt } from "./tour-match";
import type { TourBalance, TourMatch } from "./types";

export const istSieg = (match: TourMatch): boolean => zaehlt(match) && match.won === true;
export const istNiederlage = (match: TourMatch): boolean => zaehlt(match) && match.won === false;

export function balanceOf(matches: readonly TourMatch[]): TourBalance {
  const wins = matches.filter(istSieg).length;
  const losses = matches.filter(istNiederlage).length;
  const counted = wins + losses;
  return { matches: matches.length, wins, losses, rate: counted > 0 ? wins / counted : null };
}

/** Runs of wins and losses over matches in the order in which they were played. */
export function streaks(matches: readonly TourMatch[]): { best: number; current: number } {
  let best = 0;
  let current = 0;
  for (const match of matches) {
    if (istSieg(match)) current = Math.max(current, 0) + 1;
    else if (istNiederlage(match)) current = Math.min(current, 0) - 1;
    best = Math.max(best, current);
  }
  return { best, current };
}
