import { foldName } from "@/backend/fold-name";
import type { GltaDrawSide } from "../types";

/** A player of the tour. Two players may share a name, so the number goes wherever the name goes. */
export interface GltaPerson {
  name: string;
  /** The player's profile; null where only a name is published. */
  guid: string | null;
}

export interface GltaSidePerson extends GltaPerson {
  country: string | null;
}

/** The people of a draw's side. */
export const gltaPeople = (side: GltaDrawSide | null | undefined): GltaSidePerson[] =>
  (side?.names ?? []).flatMap((name, i) =>
    name?.trim()
      ? { name, guid: side?.player_ids?.[i]?.trim() || null, country: side?.nationalities?.[i] ?? null }
      : [],
  );

const sameGuid = (a: string, b: string) => a.trim().toUpperCase() === b.trim().toUpperCase();

/** A name decides only where a number is missing. */
export function isSamePerson(a: GltaPerson, b: GltaPerson | null | undefined): boolean {
  if (!b) return false;
  if (a.guid && b.guid) return sameGuid(a.guid, b.guid);
  return foldName(a.name) !== "" && foldName(a.name) === foldName(b.name);
}
