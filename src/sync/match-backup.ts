import { backend } from "@/backend/client";
import { type RestoreEntry, restoreEintragBrauchbar } from "@/store/restore-batch";
import type { MatchRow } from "@/store/types";

const backups = () => backend.from("match_backups");

/** When this device last wrote a match's backup, as long as the backup held nothing that the device does not. */
const lastWritten = new Map<string, string>();

const resultOf = ({ status, winner_side, score_summary, finished_at }: MatchRow) => ({
  status,
  winner_side,
  score_summary,
  finished_at,
});

const scoreEvents = ({ events }: RestoreEntry): number =>
  events.filter(({ event }) => event.type !== "annotation").length;

/**
 * The device's record, with the backup's log and its result where another device has recorded further. Of two logs
 * that went different ways the one with more points stays.
 */
export function withLongerLog(local: RestoreEntry, backup: RestoreEntry | null): RestoreEntry {
  if (!backup || !restoreEintragBrauchbar(backup)) return local;
  const ahead = scoreEvents(backup) - scoreEvents(local) || backup.events.length - local.events.length;
  if (ahead <= 0) return local;
  return { match: { ...local.match, ...resultOf(backup.match) }, events: backup.events };
}

const rowOf = (record: RestoreEntry, account: string) => ({
  match_id: record.match.id,
  profile_id: account,
  payload: record,
  updated_at: new Date().toISOString(),
});

type Row = ReturnType<typeof rowOf>;

/** Replaces the backup of that time. False when there is none, because another device has written since. */
async function replace(row: Row, writtenAt: string): Promise<boolean> {
  const { data } = await backups()
    .update(row)
    .eq("match_id", row.match_id)
    .eq("updated_at", writtenAt)
    .select("match_id")
    .throwOnError();
  return data.length === 1;
}

/**
 * Backs up a match without shortening what another device has backed up. Answers what the backup now holds, or null
 * when another device wrote at the same moment; throws when the backend cannot be reached or refuses.
 */
export async function writeBackup(local: RestoreEntry, account: string): Promise<RestoreEntry | null> {
  const { id } = local.match;
  const known = lastWritten.get(id);
  const unchanged = rowOf(local, account);
  if (known && (await replace(unchanged, known))) {
    lastWritten.set(id, unchanged.updated_at);
    return local;
  }

  lastWritten.delete(id);
  const { data: found } = await backups()
    .select("updated_at, payload")
    .eq("match_id", id)
    .maybeSingle<{ updated_at: string; payload: RestoreEntry | null }>()
    .throwOnError();
  const record = found ? withLongerLog(local, found.payload) : local;
  const row = rowOf(record, account);
  if (!found) await backups().insert(row).throwOnError();
  else if (!(await replace(row, found.updated_at))) return null;
  if (record === local) lastWritten.set(id, row.updated_at);
  return record;
}
