import { type ItnMovement, itnBewegungen } from "@/federation/oetv/itn-movements";
import { formTagFuer, ladeProfile } from "@/federation/rating/load-profiles";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import { useLoad } from "@/loading/use-load";

type Ids = readonly (string | null | undefined)[];

const known = (ids: Ids): string[] => ids.flatMap((id) => id?.trim() || []);

const NO_PROFILES: ReadonlyMap<string, PlayerModelProfile> = new Map();
const NO_MOVEMENTS: ReadonlyMap<string, ItnMovement> = new Map();

/** The players' profiles on the day they played, by number; empty until they are there. */
export function useFormen(playedOn: string | null, ids: Ids): ReadonlyMap<string, PlayerModelProfile> {
  const players = known(ids);
  const day = formTagFuer(playedOn);
  const key = players.length > 0 ? [day, ...players] : null;
  return useLoad(key, () => ladeProfile(players, day), "once").data ?? NO_PROFILES;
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
