import { backend } from "@/backend/client";
import { fieldsOfLog, hasEnded } from "@/store/match-end";
import { type RestoreEntry, restoreEintragBrauchbar } from "@/store/restore-batch";

const backups = () => backend.from("match_backups");

/** When this device last wrote a match's backup, as long as the backup held nothing that the device does not. */
const lastWritten = new Map<string, string>();

const scoreEvents = ({ events }: RestoreEntry): number =>
  events.filter(({ event }) => event.type !== "annotation").length;

/** Of two records of a match the one with more points counts, then the one that has ended, then the one with more notes. */
const isAhead = (one: RestoreEntry, other: RestoreEntry): boolean =>
  (scoreEvents(one) - scoreEvents(other) ||
    Number(hasEnded(one.match)) - Number(hasEnded(other.match)) ||
    one.events.length - other.events.length) > 0;

/** The device's record, with the backup's log and its result where another device has recorded further. */
function withLongerLog(local: RestoreEntry, backup: RestoreEntry | null): RestoreEntry {
  if (!backup || !restoreEintragBrauchbar(backup) || !isAhead(backup, local)) return local;
  return { match: { ...local.match, ...fieldsOfLog(backup.match) }, events: backup.events };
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
