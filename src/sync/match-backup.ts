import { backend } from "@/backend/client";
import { isBeingRecorded } from "@/store/open-recordings";
import { type RestoreEntry, restoreEintragBrauchbar } from "@/store/restore-batch";
import { mergeRecords } from "./merge-records";

const backups = () => backend.from("match_backups");

function rowOf({ match, events }: RestoreEntry, account: string) {
  const { backed_up_at: _known, unsent: _unsent, ...sent } = match;
  return {
    match_id: match.id,
    profile_id: account,
    payload: { match: sent, events },
    updated_at: new Date().toISOString(),
  };
}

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

const asOf = ({ match, events }: RestoreEntry, backed_up_at: string): RestoreEntry => ({
  match: { ...match, backed_up_at },
  events,
});

/** What the backup holds of a match; null when there is none, or none that could be used. */
export async function readBackup(id: string): Promise<{ at: string; record: RestoreEntry | null } | null> {
  const { data } = await backups()
    .select("updated_at, payload")
    .eq("match_id", id)
    .maybeSingle<{ updated_at: string; payload: RestoreEntry | null }>()
    .throwOnError();
  if (!data) return null;
  const { updated_at: at, payload } = data;
  // A row that has lost its players would take them from this device as well.
  const isWhole = payload && restoreEintragBrauchbar(payload) && Array.isArray(payload.match.players);
  return { at, record: isWhole ? asOf(payload, at) : null };
}

/**
 * Backs up a match together with what another device has backed up of it. Answers what the backup now holds, or null
 * when that has to wait: another device wrote at the same moment, or recorded other points than are being recorded here.
 * Throws when the backend cannot be reached or refuses.
 */
export async function writeBackup(local: RestoreEntry, account: string): Promise<RestoreEntry | null> {
  const { id, backed_up_at: known } = local.match;
  const unchanged = rowOf(local, account);
  if (known && (await replace(unchanged, known))) return asOf(local, unchanged.updated_at);

  const found = await readBackup(id);
  const merged = found?.record ? mergeRecords(local, found.record) : null;
  if (merged?.splitOff) {
    if (!merged.keepsPoints && isBeingRecorded(id)) return null;
    // Before the backup that holds it is replaced: whatever happens in between, none of the two is lost.
    await backups().upsert(rowOf(merged.splitOff, account), { onConflict: "match_id" }).throwOnError();
  }
  const record = merged?.record ?? local;
  const row = rowOf(record, account);
  if (!found) await backups().insert(row).throwOnError();
  else if (!(await replace(row, found.at))) return null;
  return asOf(record, row.updated_at);
}
