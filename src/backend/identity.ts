/*
 * Resolves a player's name to the identifiers the backend has for it and builds the route to that
 * player's page. `resolvePlayer` asks the backend once per folded name and answers later calls
 * from a shared map, which is emptied through the callback given to `onAccountChange`.
 */
import { onAccountChange } from "./account-watch";
import { backend } from "./client";
import { foldName } from "./fold-name";

/** What the backend knows about the person behind a name. */
export type PlayerIdentity = {
  profileId: string | null;
  displayName: string | null;
  oetvPlayerId: string | null;
  gltaGuid: string | null;
  gltaName: string | null;
};

type IdentityRow = {
  profile_id?: string | null;
  display_name?: string | null;
  oetv_player_id?: string | null;
  glta_guid?: string | null;
  glta_name?: string | null;
};

const identityFrom = (row: IdentityRow | null | undefined): PlayerIdentity => ({
  profileId: row?.profile_id ?? null,
  displayName: row?.display_name ?? null,
  oetvPlayerId: row?.oetv_player_id ?? null,
  gltaGuid: row?.glta_guid ?? null,
  gltaName: row?.glta_name ?? null,
});

const cache = new Map<string, PlayerIdentity>();

export const leereIdentitaetsCache = (): void => cache.clear();

const watchAccount = onAccountChange(leereIdentitaetsCache);

export async function resolvePlayer(name: string): Promise<PlayerIdentity> {
  watchAccount();
  const key = foldName(name);
  if (!key) return identityFrom(null);
  const known = cache.get(key);
  if (known) return known;
  const { data, error } = await backend.rpc("resolve_player_identity", { p_name: name });
  // Thrown before the cache is written, so a failed lookup is asked again next time.
  if (error) throw error;
  // An empty result gives an identity of nulls, which is cached too.
  const identity = identityFrom(Array.isArray(data) ? data[0] : data);
  cache.set(key, identity);
  return identity;
}

/** The address of a player's history; a doubles pair ("A / B") and an empty name have none. */
export function spielerRoute(name: string | null | undefined): `/player/${string}` | null {
  const trimmed = name?.trim() ?? "";
  if (!trimmed || trimmed.includes(" / ")) return null;
  // A slash without blanks, as in "A/B", gets this far and becomes `%2F`, keeping the name one
  // path segment.
  return `/player/${encodeURIComponent(trimmed)}`;
}
