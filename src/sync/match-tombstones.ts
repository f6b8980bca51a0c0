import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { getMeta, type MetaEdit, updateMeta } from "@/store/meta";
import { readPendingDeletes } from "@/store/pending-deletes";
import { lokalerResultKey } from "@/store/result-key";
import type { PendingCloudDelete } from "@/store/types";

/** A row of the backend's `match_tombstones`: no device of the account may bring this match back. */
type MatchTombstone = { profile_id: string; match_id: string };

const KEY = "pending_match_tombstones";
const KEPT = 500;

function listed(value: string | null): MatchTombstone[] {
  try {
    return JSON.parse(value ?? "[]");
  } catch {
    return [];
  }
}

const readNotes = async (): Promise<MatchTombstone[]> => listed(await getMeta(KEY).catch(() => null));

const edit = (change: (waiting: MatchTombstone[]) => MatchTombstone[]): MetaEdit => ({
  key: KEY,
  change: (value) => JSON.stringify(change(listed(value)).slice(-KEPT)),
});

const isAbout = ({ id }: PendingCloudDelete, { match_id }: MatchTombstone): boolean =>
  id === match_id || id === lokalerResultKey(match_id);

/** Notes that the account has discarded a match, until nothing of it is left in the backend. */
export const matchTombstone = (matchId: string, account: string): MetaEdit =>
  edit((waiting) => [
    ...waiting.filter((entry) => entry.match_id !== matchId),
    { profile_id: account, match_id: matchId },
  ]);

/**
 * Whether whoever is signed in now can delete this. The backend answers a deletion of somebody else's rows as if they
 * were gone.
 */
export async function mayDelete(entry: PendingCloudDelete): Promise<boolean> {
  const account = await eigeneKontoId();
  if (!account) return false;
  return !(await readNotes()).some((note) => note.profile_id !== account && isAbout(entry, note));
}

/** Tells the backend what the account has discarded. What it does not take waits for the next push. */
export async function sendMatchTombstones(account: string): Promise<void> {
  const own = (await readNotes()).filter((note) => note.profile_id === account);
  if (own.length === 0) return;
  const { error } = await backend.from("match_tombstones").upsert(own);
  if (error) return;
  const queued = await readPendingDeletes();
  const done = own.filter((note) => !queued.some((entry) => isAbout(entry, note)));
  const sent = new Set(done.map((note) => note.match_id));
  const { change } = edit((waiting) => waiting.filter((note) => !sent.has(note.match_id)));
  await updateMeta(KEY, change).catch(() => {});
}
