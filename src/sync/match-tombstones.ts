import { backend } from "@/backend/client";
import { getMeta, type MetaEdit, updateMeta } from "@/store/meta";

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

const edit = (change: (waiting: MatchTombstone[]) => MatchTombstone[]): MetaEdit => ({
  key: KEY,
  change: (value) => JSON.stringify(change(listed(value)).slice(-KEPT)),
});

/** Notes that the account has discarded a match, until the backend knows. */
export const matchTombstone = (matchId: string, account: string): MetaEdit =>
  edit((waiting) => [
    ...waiting.filter((entry) => entry.match_id !== matchId),
    { profile_id: account, match_id: matchId },
  ]);

/** Tells the backend what the account has discarded. What it does not take waits for the next push. */
export async function sendMatchTombstones(account: string): Promise<void> {
  const own = listed(await getMeta(KEY).catch(() => null)).filter((entry) => entry.profile_id === account);
  if (own.length === 0) return;
  const { error } = await backend.from("match_tombstones").upsert(own);
  if (error) return;
  const sent = new Set(own.map((entry) => entry.match_id));
  const { change } = edit((waiting) => waiting.filter((entry) => !sent.has(entry.match_id)));
  await updateMeta(KEY, change).catch(() => {});
}
