import { pairingChance, type RatedSide, ratedPlayer } from "@/federation/rating/pairing-chance";
import type { OetvDrawMatchRow } from "@/federation/types";
import { type DrawSide, idsOf, namesOf, personenZahl } from "./match-state";
import type { DrawMatchRatings } from "./ratings";

/** As many as have a name; some of them may have no number. */
function players(row: OetvDrawMatchRow, side: DrawSide, ratings: DrawMatchRatings): RatedSide {
  const ids = idsOf(row, side).flatMap((id) => id?.trim() || []);
  return Array.from({ length: personenZahl(namesOf(row, side)) }, (_, i) => {
    const id = ids[i] ?? "";
    return {
      ...ratedPlayer(ratings.itn.get(id), ratings.profile.get(id)),
      birthyear: ratings.jahrgang.get(id),
    };
  });
}

/** The chance of side 1 to win, from 0 to 1; null where a rating is missing. */
export function chanceOfSide1(
  row: OetvDrawMatchRow,
  ratings: DrawMatchRatings,
  ownSide: DrawSide | null,
): number | null {
  const { duelle } = ratings;
  const seenFromSide1 = ownSide === 2 && duelle ? { wins: duelle.losses, losses: duelle.wins } : duelle;
  return pairingChance(players(row, 1, ratings), players(row, 2, ratings), seenFromSide1);
}
