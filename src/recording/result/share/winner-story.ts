import { istKampflos, itnChanges, itnWeight, meanItn, wirksameAenderung } from "@/federation/rating/itn";
import { itnChance } from "@/federation/rating/win-chance";
import { ratedPlayers } from "@/matches/rated-players";
import { isDoubles } from "@/store/local-matches";
import { otherSide } from "@/store/match-config";
import { isItnMatch } from "@/store/rating-systems";
import type { MatchRow } from "@/store/types";

/** What the ratings make of a win. */
export interface WinnerStory {
  /** How likely it was before the match. */
  chance: number;
  /** The winner's step on the ITN scale; a gain is negative. */
  bewegung: number;
}

/** Null for a match that says nothing about anybody's ITN. */
export function siegergeschichte(match: MatchRow): WinnerStory | null {
  const { winner_side: side } = match;
  if (!side || !isItnMatch(match) || istKampflos(match.score_summary)) return null;
  const winners = ratedPlayers(match, side);
  const losers = ratedPlayers(match, otherSide(side));
  if (!winners || !losers) return null;
  const { winnerChange } = itnChanges(winners, losers, itnWeight(match));
  const itn = meanItn(winners);
  return {
    chance: itnChance(itn, meanItn(losers)),
    bewegung: isDoubles(match) ? winnerChange : wirksameAenderung(itn, winnerChange),
  };
}
