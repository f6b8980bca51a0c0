import type { FormValue } from "./form";
import type { PlayerModelProfile } from "./profiles";
import { doppelChance, mannschaftsStaerke, type WinChanceInput, winChance } from "./win-chance";

/** What the chance models ask about a player. Only the ITN must be known. */
export interface RatedPlayer {
  itn?: number | null;
  form?: Pick<FormValue, "wert" | "fg"> | null;
  /** Form in doubles. */
  dform?: number | null;
  birthyear?: number | null;
}

/** One player, or two who play together. */
export type RatedSide = readonly (RatedPlayer | undefined)[];

export const ratedPlayer = (
  itn: number | null | undefined,
  profile?: PlayerModelProfile | null,
): RatedPlayer => ({
  itn,
  form: profile?.form,
  dform: profile?.doppel.dform,
  birthyear: profile?.birthyear,
});

function strength(side: RatedSide): number | null {
  if (side.length === 1) return side[0]?.itn ?? null;
  return side.length === 2 ? mannschaftsStaerke(side[0]?.itn, side[1]?.itn) : null;
}

/** A player of whom nothing is known counts as in normal form. */
const mean = (side: RatedSide, value: (player: RatedPlayer) => number | null | undefined): number =>
  side.reduce((sum, player) => sum + ((player && value(player)) ?? 0), 0) / side.length;

/**
 * The chance of one side to beat the other, from 0 to 1; null where an ITN is missing. `h2h` are the duels that two
 * single players have had.
 */
export function pairingChance(
  mine: RatedSide,
  theirs: RatedSide,
  h2h?: WinChanceInput["h2h"],
): number | null {
  const [meanMine, meanTheirs] = [strength(mine), strength(theirs)];
  if (meanMine === null || meanTheirs === null) return null;
  if (mine.length === 1 && theirs.length === 1) {
    const [me, them] = [mine[0], theirs[0]];
    const chance = winChance({
      myItn: meanMine,
      theirItn: meanTheirs,
      myGs: me?.form?.wert,
      theirGs: them?.form?.wert,
      myBirthyear: me?.birthyear,
      theirBirthyear: them?.birthyear,
      h2h,
    });
    return chance?.p ?? null;
  }
  return doppelChance({
    meanMine,
    meanTheirs,
    dformMine: mean(mine, ({ dform }) => dform),
    dformTheirs: mean(theirs, ({ dform }) => dform),
    formMine: mean(mine, ({ form }) => form?.fg),
    formTheirs: mean(theirs, ({ form }) => form?.fg),
  });
}
