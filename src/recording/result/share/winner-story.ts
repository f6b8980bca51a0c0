import {
  istKampflos,
  itnDoublesOutcome,
  itnOutcome,
  itnWeight,
  wirksameAenderung,
} from "@/federation/rating/itn";
import { itnChance } from "@/federation/rating/win-chance";
import { isDoubles } from "@/matches/local-matches";
import { isItnMatch } from "@/matches/rating-systems";
import { ITN_SLOTS } from "@/store/itn-slots";
import type { MatchRow, Side } from "@/store/types";

/** What the ratings make of a win. */
export interface WinnerStory {
  /** How likely it was before the match. */
  chance: number;
  /** The winner's step on the ITN scale; a gain is negative. */
  bewegung: number;
}

interface RatedSide {
  itn: number;
  secure: boolean;
}

/** A side with its players' mean rating; null while one of them has none. */
function ratedSide(match: MatchRow, side: Side): RatedSide | null {
  const slots = ITN_SLOTS.filter((slot) => slot.side === side).slice(0, isDoubles(match) ? 2 : 1);
  const ratings = slots.flatMap(({ itn }) => match[itn] ?? []);
  if (ratings.length < slots.length) return null;
  const itn = ratings.reduce((sum, rating) => sum + rating, 0) / ratings.length;
  return { itn, secure: match[slots[0]!.secure] ?? true };
}

/** Null for a match that says nothing about anybody's ITN. */
export function siegergeschichte(match: MatchRow): WinnerStory | null {
  const { winner_side: side } = match;
  if (!side || !isItnMatch(match) || istKampflos(match.score_summary)) return null;
  const winner = ratedSide(match, side);
  const loser = ratedSide(match, side === "A" ? "B" : "A");
  if (!winner || !loser) return null;
  const chance = itnChance(winner.itn, loser.itn);
  const weight = itnWeight(match);
  if (isDoubles(match)) {
    return { chance, bewegung: itnDoublesOutcome(winner.itn, loser.itn, weight).winnerChange };
  }
  const { winnerChange } = itnOutcome(winner.itn, loser.itn, winner.secure, loser.secure, weight);
  return { chance, bewegung: wirksameAenderung(winner.itn, winnerChange) };
}
