/*
 * Reads and changes whom the signed-in account has blocked. Reads share one cached promise per
 * account until it is due for a reload, and each successful change drops it so that the next read
 * asks the backend. A failed read stays distinct from an empty list: getBlockedIds turns it into
 * an empty set, while getBlockedProfiles throws.
 */
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { requireUser } from "@/backend/own-user";
import { sollNeuLaden } from "@/backend/reload";
import type { RowOf } from "@/backend/row-of";

export type BlockedProfile = Pick<RowOf<"profiles">, "id" | "display_name" | "avatar_url">;

/** The blocked ids of one account; null when they could not be read. Another device may have changed them since. */
let cache: { konto: string; at: number; ids: Promise<ReadonlySet<string> | null> } | null = null;

/**
 * Turns both a returned and a thrown error into null, so this promise does not reject and can be
 * cached and chained without a catch.
 */
async function ladeBlockierte(): Promise<ReadonlySet<string> | null> {
  try {
    const { data, error } = await backend.from("my_blocked_ids").select("blocked_id");
    return error ? null : new Set(data.map((row) => row.blocked_id));
  } catch {
    return null;
  }
}

export function vergissBlockierte(): void {
  cache = null;
}

/** Null after a failed read, which is not the same as nobody. */
async function readBlockedIds(): Promise<ReadonlySet<string> | null> {
  const konto = await eigeneKontoId();
  if (!konto) return new Set();
  const known = cache?.konto === konto ? cache : null;
  if (known && !sollNeuLaden(known.at, Date.now(), false)) return known.ids;
  // A failed reload falls back to the ids known before: if Ben was read and the next request
  // fails, the answer is still Ben. As known belongs to the same account, no other account's list
  // can slip in.
  const ids = ladeBlockierte().then((read) => read ?? known?.ids ?? null);
  const load = { konto, at: Date.now(), ids };
  cache = load;
  // A null result is dropped so that the next call asks again. Comparing with load spares a newer
  // entry that has taken its place meanwhile.
  void ids.then((read) => {
    if (!read && cache === load) cache = null;
  });
  return ids;
}

/** Whose posts, comments and likes the signed-in account must not see; nobody while that is not known. */
export const getBlockedIds = async (): Promise<Set<string>> => new Set(await readBlockedIds());

export async function getBlockedProfiles(): Promise<BlockedProfile[]> {
  const ids = await readBlockedIds();
  if (!ids) throw new Error("blocked_unknown");
  if (ids.size === 0) return [];
  const { data, error } = await backend
    .from("profiles")
    .select("id, display_name, avatar_url")
    .in("id", [...ids]);
  if (error) throw error;
  const name = (profile: BlockedProfile) => profile.display_name || "—";
  return data.sort((a, b) => name(a).localeCompare(name(b)));
}

export async function blockUser(profileId: string): Promise<void> {
  const user = await requireUser();
  if (user === profileId) return;
  const row = { blocker_id: user, blocked_id: profileId };
  // The upsert on the pair of ids lets a repeated block succeed without a second row.
  const { error } = await backend.from("user_blocks").upsert(row, { onConflict: "blocker_id,blocked_id" });
  if (error) throw error;
  vergissBlockierte();
}

export async function unblockUser(profileId: string): Promise<void> {
  const row = { blocker_id: await requireUser(), blocked_id: profileId };
  const { error } = await backend.from("user_blocks").delete().match(row);
  if (error) throw error;
  vergissBlockierte();
}
