import { type ItnMovement, itnBewegungen } from "@/federation/oetv/itn-movements";
import { ladeProfile } from "@/federation/rating/load-profiles";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import { heuteLokal } from "@/i18n/formats";
import { useLoad } from "@/loading/use-load";

type Ids = readonly (string | null | undefined)[];

const known = (ids: Ids): string[] => ids.flatMap((id) => id?.trim() || []);

const NO_PROFILES: ReadonlyMap<string, PlayerModelProfile> = new Map();
const NO_MOVEMENTS: ReadonlyMap<string, ItnMovement> = new Map();

/** Today's profiles of these players, by number; empty until they are there. */
export function useFormen(ids: Ids): ReadonlyMap<string, PlayerModelProfile> {
  const players = known(ids);
  const key = players.length > 0 ? players.join("|") : null;
  return useLoad(key, () => ladeProfile(players, heuteLokal()), "once").data ?? NO_PROFILES;
}

/** What a match did to the players' ITN, by number; empty until it is there. */
export function useBewegungen(
  playedOn: string | null,
  own: Ids,
  others: Ids,
): ReadonlyMap<string, ItnMovement> {
  const day = playedOn?.slice(0, 10);
  const [mine, theirs] = [known(own), known(others)];
  const key = day && mine.length > 0 && theirs.length > 0 ? [day, mine.join("|"), theirs.join("|")] : null;
  return useLoad(key, () => itnBewegungen(day, mine, theirs), "once").data ?? NO_MOVEMENTS;
}
