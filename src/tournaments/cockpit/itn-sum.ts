import { sum } from "@/common/numbers";
import { itnDoublesOutcome, itnOutcome, itnWeight } from "@/federation/rating/itn";
import { isDoubles } from "@/matches/local-matches";
import { ITN_SLOTS } from "@/store/itn-slots";
import type { MatchRow, Side } from "@/store/types";
import type { TournamentEvent } from "../tournament";

interface RatedSide {
  itn: number;
  secure: boolean;
}

/** The mean of a pair; null while somebody has no ITN. */
function sideOf(match: MatchRow, side: Side): RatedSide | null {
  const slots = ITN_SLOTS.filter((slot) => slot.side === side).slice(0, isDoubles(match) ? 2 : 1);
  const ratings = slots.flatMap((slot) => match[slot.itn] ?? []);
  if (ratings.length < slots.length) return null;
  return { itn: sum(ratings) / ratings.length, secure: match[slots[0]!.secure] ?? true };
}

/** What the match does to the user's ITN; null where that cannot be told. */
function itnChange(match: MatchRow): number | null {
  const { tracker_side: side, winner_side } = match;
  if (!side || !winner_side) return null;
  const own = sideOf(match, side);
  const other = sideOf(match, side === "A" ? "B" : "A");
  if (!own || !other) return null;
  const won = winner_side === side;
  const [winner, loser] = won ? [own, other] : [other, own];
  const weight = itnWeight(match);
  const { winnerChange, loserChange } = isDoubles(match)
    ? itnDoublesOutcome(winner.itn, loser.itn, weight)
    : itnOutcome(winner.itn, loser.itn, winner.secure, loser.secure, weight);
  return won ? winnerChange : loserChange;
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
