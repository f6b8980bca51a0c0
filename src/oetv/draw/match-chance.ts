import { doppelChance, mannschaftsStaerke, winChance } from "@/federation/rating/win-chance";
import type { OetvDrawMatchRow } from "@/federation/types";
import { type DrawSide, idsOf, isDoublesMatch, namesOf, personenZahl } from "./match-state";
import type { DrawMatchRatings } from "./ratings";

const knownIds = (row: OetvDrawMatchRow, side: DrawSide) =>
  idsOf(row, side).flatMap((id) => id?.trim() || []);

function seitenStaerke(row: OetvDrawMatchRow, side: DrawSide, { itn }: DrawMatchRatings): number | null {
  const [first, second] = knownIds(row, side).map((id) => itn.get(id));
  const players = personenZahl(namesOf(row, side));
  if (players === 1) return first ?? null;
  return players === 2 ? mannschaftsStaerke(first, second) : null;
}

/** Players of whom nothing is known count as in normal form. */
const mean = (values: readonly (number | undefined)[]): number =>
  values.length === 0 ? 0 : values.reduce<number>((sum, value) => sum + (value ?? 0), 0) / values.length;

/** The chance of side 1 to win, from 0 to 1; null where a rating is missing. */
export function chanceOfSide1(
  row: OetvDrawMatchRow,
  ratings: DrawMatchRatings,
  ownSide: DrawSide | null,
): number | null {
  const [one, two] = [seitenStaerke(row, 1, ratings), seitenStaerke(row, 2, ratings)];
  if (one === null || two === null) return null;
  const { profile, jahrgang, duelle } = ratings;
  const players = ([1, 2] as const).map((side) => knownIds(row, side));

  if (isDoublesMatch(row)) {
    const [mine, theirs] = players.map((ids) => ({
      dform: mean(ids.map((id) => profile.get(id)?.doppel.dform)),
      form: mean(ids.map((id) => profile.get(id)?.form?.fg)),
    }));
    return doppelChance({
      meanMine: one,
      meanTheirs: two,
      dformMine: mine?.dform,
      dformTheirs: theirs?.dform,
      formMine: mine?.form,
      formTheirs: theirs?.form,
    });
  }

  const [mine = "", theirs = ""] = players.map(([id]) => id);
  const seenFromSide1 = ownSide === 2 && duelle ? { wins: duelle.losses, losses: duelle.wins } : duelle;
  const chance = winChance({
    myItn: one,
    theirItn: two,
    myGs: profile.get(mine)?.form?.wert,
    theirGs: profile.get(theirs)?.form?.wert,
    myBirthyear: jahrgang.get(mine),
    theirBirthyear: jahrgang.get(theirs),
    h2h: seenFromSide1,
  });
  return chance?.p ?? null;
}
