/*
 * Works out the singles record against each opponent. One pass tallies wins and losses per name,
 * and the number of opponents, the repeat list and the nemesis are all read from those tallies.
 * Matches must come in oldest first, because the results in a tally keep the input order.
 */
import { gehoertZuDisziplin } from "@/federation/discipline";
import { extremGegner } from "../history/counting";
import { isLoss, isWin } from "./balance";
import type { Nemesis, OpponentBalance, TourMatch, TourStats } from "./types";

const NEMESIS_RESULTS = 9;

type Tally = OpponentBalance & { results: boolean[] };

const played = ({ wins, losses }: OpponentBalance) => wins + losses;

/** Everybody met in singles, with what the matches that count were like; oldest match first. */
function tallies(matches: readonly TourMatch[]): Tally[] {
  const byName = new Map<string, Tally>();
  for (const match of matches) {
    if (!gehoertZuDisziplin(match, "einzel") || !(isWin(match) || isLoss(match))) continue;
    for (const name of match.opponents) {
      const tally = byName.get(name) ?? { name, wins: 0, losses: 0, results: [] };
      byName.set(name, tally);
      tally[match.won ? "wins" : "losses"] += 1;
      tally.results.push(match.won === true);
    }
  }
  return [...byName.values()];
}

function nemesisOf(opponents: readonly Tally[]): Nemesis | null {
  const { angst } = extremGegner(opponents);
  if (!angst) return null;
  const { name, wins, losses, results } = angst;
  // The newest results sit at the end, so the tail is cut off and then turned round. The slice is
  // a copy, so reversing leaves the tally as it was.
  return { name, wins, losses, letzte: results.slice(-NEMESIS_RESULTS).reverse() };
}

export function opponentFigures(
  matches: readonly TourMatch[],
): Pick<TourStats, "opponents" | "repeatOpponents" | "nemesis"> {
  const opponents = tallies(matches);
  // `filter` makes a new array, so sorting does not reorder the tallies that the nemesis is read
  // from.
  const repeated = opponents
    .filter((opponent) => played(opponent) > 1)
    .sort((a, b) => played(b) - played(a))
    .map(({ name, wins, losses }) => ({ name, wins, losses }));
  return { opponents: opponents.length, repeatOpponents: repeated, nemesis: nemesisOf(opponents) };
}
