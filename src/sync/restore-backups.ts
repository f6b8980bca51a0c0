import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten, ReadError } from "@/backend/pages";
import { compareText } from "@/common/compare-text";
import { inBloecken } from "@/store/events";
import { lokaleMatchIds } from "@/store/matches";
import { type ArrivingEntry, schreibeRestoreBatch } from "@/store/restore-batch";
import { getTombstones, removeTombstones } from "@/store/tombstones";
import type { MatchRow } from "@/store/types";
import { readDiscards } from "./match-tombstones";

/** How many ids one request names. */
export const ID_BLOCK = 150;

/**
 * The matches that the account has deleted, on this device or on another. What the backend has heard of, it alone knows:
 * a match that somebody recorded on in is there again.
 */
export async function grabsteineFuer(account: string): Promise<Set<string>> {
  const deleted = new Set((await readDiscards()).map(({ match_id }) => match_id));
  try {
    const rows = await alleSeiten((from, to) =>
      backend
        .from("match_tombstones")
        .select("match_id")
        .eq("profile_id", account)
        .order("match_id")
        .range(from, to),
    );
    for (const row of rows) deleted.add(row.match_id);
    return deleted;
  } catch (error) {
    // A lost connection is no reason to bring back what another device has deleted: the next start tries again.
    if (error instanceof ReadError && !error.code) throw error;
    return getTombstones();
  }
}

/** Those of the account's match ids that this device lacks and that nobody has deleted. */
export async function missingIds(ids: string[], account: string): Promise<string[]> {
  // In this order: a match deleted in between is missing here, but its tombstone is there already.
  const local = await lokaleMatchIds();
  const missing = ids.filter((id) => id && !local.has(id));
  if (missing.length === 0) return [];
  const deleted = await grabsteineFuer(account);
  return missing.filter((id) => !deleted.has(id));
}

/** A backup without its log, which is a hundred times as long as the rest. `start` is the id of the first event. */
type BackupHead = { match: MatchRow | null; start: string | null; backed_up_at: string };

const HEAD = "match:payload->match, start:payload->events->0->>id, backed_up_at:updated_at";

/** A backup's content as the device is to store it. It comes from outside; the store checks the rest. */
function entryFrom({ match, start, backed_up_at }: BackupHead, open: Set<string>): ArrivingEntry[] {
  if (!match || !open.delete(match.id)) return [];
  const players = Array.isArray(match.players) ? match.players : [];
  const events = start === null ? [] : null;
  return [{ match: { ...match, players, synced: true, backed_up_at }, events }];
}

/** Creates the account's backed-up matches that this device lacks. Their logs follow with `restoreLogs`. */
export async function restoreFromBackups(account: string): Promise<void> {
  const listed = await alleSeiten((from, to) =>
    backend
      .from("match_backups")
      .select("match_id")
      .eq("profile_id", account)
      .order("match_id")
      .range(from, to),
  );
  await restoreBackups(
    listed.map((row) => row.match_id),
    account,
  );
}

/** Creates those of these matches that this device lacks and that nobody has deleted. */
export async function restoreBackups(ids: string[], account: string): Promise<void> {
  await createFromBackups(await missingIds(ids, account), account);
}

export async function createFromBackups(ids: string[], account: string): Promise<void> {
  if (ids.length === 0) return;
  const columns: string = HEAD;
  const heads = (ids: string[]) =>
    alleSeiten((from, to) =>
      backend
        .from("match_backups")
        .select(columns)
        .eq("profile_id", account)
        .filter("match_id", "in", inList(ids))
        .order("match_id")
        .range(from, to)
        .overrideTypes<BackupHead[], { merge: false }>(),
    );
  const answers = await Promise.allSettled(inBloecken(ids, ID_BLOCK).map(heads));
  const open = new Set(ids);
  const entries = answers.flatMap((answer) =>
    answer.status === "fulfilled" ? answer.value.flatMap((head) => entryFrom(head, open)) : [],
  );
  await removeTombstones(entries.map(({ match }) => match.id));
  // What has come is stored, so that a connection that breaks again and again still gets on. The newest are seen first.
  await schreibeRestoreBatch(
    entries.sort((a, b) => compareText(String(b.match.created_at), String(a.match.created_at))),
  );
  for (const answer of answers) if (answer.status === "rejected") throw answer.reason;
}
