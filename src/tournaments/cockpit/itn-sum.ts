import { sum } from "@/common/numbers";
import { itnChanges, itnWeight } from "@/federation/rating/itn";
import { ratedPlayers } from "@/matches/rated-players";
import { otherSide } from "@/store/match-config";
import type { TournamentEvent } from "@/store/tournament";
import type { MatchRow } from "@/store/types";

/** What the match does to the user's ITN; null where that cannot be told. */
function itnChange(match: MatchRow): number | null {
  const { tracker_side: side, winner_side } = match;
  if (!side || !winner_side) return null;
  const winners = ratedPlayers(match, winner_side);
  const losers = ratedPlayers(match, otherSide(winner_side));
  if (!winners || !losers) return null;
  const { winnerChange, loserChange } = itnChanges(winners, losers, itnWeight(match));
  return winner_side === side ? winnerChange : loserChange;
}

/** What the recorded matches of an event did to the user's ITN together; null without any. */
export function itnSum(
  event: TournamentEvent,
  matches: readonly MatchRow[],
): { matches: number; delta: number } | null {
  if (event.rating_system !== "itn") return null;
  const bound = new Set(event.results.flatMap(({ match_id }) => match_id ?? []));
  const changes = matches.filter(({ id }) => bound.has(id)).flatMap((match) => itnChange(match) ?? []);
  return changes.length > 0 ? { matches: changes.length, delta: sum(changes) } : null;
}
