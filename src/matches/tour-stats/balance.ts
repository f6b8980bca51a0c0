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

/** Runs of wins and losses over matches in the order in which they were played. */
export function streaks(matches: readonly TourMatch[]): { best: number; current: number } {
  let best = 0;
  let current = 0;
  for (const match of matches) {
    if (isWin(match)) current = Math.max(current, 0) + 1;
    else if (isLoss(match)) current = Math.min(current, 0) - 1;
    best = Math.max(best, current);
  }
  return { best, current };
}
