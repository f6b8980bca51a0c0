/*
 * Reads the account's link and, where it has a ref, that player's rankings, and joins them into
 * one identity.
 */
import { getMyGltaLink } from "@/federation/glta/link";
import { gltaEntryRankings } from "@/federation/glta/players";
import type { GltaRankingRow } from "@/federation/types";

/** The GLTA player behind the account. */
export interface GltaIdentity {
  name: string | null;
  rankings: GltaRankingRow[];
}

export async function loadIdentity(): Promise<GltaIdentity | null> {
  const { glta_player_ref: ref = null, glta_player_name: name = null } = (await getMyGltaLink()) ?? {};
  if (ref === null && name === null) return null;
  // A link by name alone still counts, with empty rankings.
  return { name, rankings: ref ? await gltaEntryRankings(ref) : [] };
}
