import { backend } from "@/backend/client";
import { changedFields } from "@/store/match-rows";
import { isBeingRecorded } from "@/store/open-recordings";
import { type RestoreEntry, restoreEintragBrauchbar } from "@/store/restore-batch";
import { mergeRecords, scoreEvents } from "./merge-records";

const backups = () => backend.from("match_backups");

function rowOf({ match, events }: RestoreEntry, account: string) {
  const { backed_up_at: _known, unsent: _unsent, ...sent } = match;
  return { match_id: match.id, profile_id: account, payload: { match: sent, events } };
}

type Row = ReturnType<typeof rowOf>;

/** Replaces the backup of that time. Answers the time of the new one; null when another device has written since. */
async function replace(row: Row, writtenAt: string): Promise<string | null> {
  const { data } = await backups()
    .update(row)
    .eq("match_id", row.match_id)
    .eq("updated_at", writtenAt)
    .select("updated_at")
    .throwOnError();
  return data[0]?.updated_at ?? null;
}

async function add(row: Row): Promise<string> {
  const { data } = await backups().insert(row).select("updated_at").single().throwOnError();
  return data.updated_at;
}

const asOf = ({ match, events }: RestoreEntry, backed_up_at: string): RestoreEntry => ({
  match: { ...match, backed_up_at },
  events,
});

type Backup = {
  at: string;
  record: RestoreEntry | null;
  /** Whether the backend wrote it, from what somebody else recorded. */
  isHandedOver: boolean;
};

/** What the backup holds of a match; null when there is none, or none that could be used. */
export async function readBackup(id: string): Promise<Backup | null> {
  const { data } = await backups()
    .select("updated_at, payload")
    .eq("match_id", id)
    .maybeSingle<{ updated_at: string; payload: (RestoreEntry & { handed_over?: true }) | null }>()
    .throwOnError();
  if (!data) return null;
  const { updated_at: at, payload } = data;
  // A row that has lost its players would take them from this device as well.
  const isWhole = payload && restoreEintragBrauchbar(payload) && Array.isArray(payload.match.players);
  return { at, record: isWhole ? asOf(payload, at) : null, isHandedOver: !!payload?.handed_over };
}

/**
 * Whether another device has discarded a match in which nobody has recorded on here. Points that got no answer may have
 * been known there.
 */
export async function isDiscarded(local: RestoreEntry): Promise<boolean> {
  const marks = backend.from("match_tombstones").select("log").eq("match_id", local.match.id);
  const { data: mark } = await marks.maybeSingle().throwOnError();
  const points = scoreEvents(local);
  if (!mark || points.every(({ synced }) => synced)) return !!mark;
  return !!mark.log?.includes(points.at(-1)?.id ?? "");
}

const isSame = (one: RestoreEntry, other: RestoreEntry): boolean =>
  one.events.length === other.events.length &&
  one.events.every(({ id }, index) => id === other.events[index]?.id) &&
  changedFields(one.match, other.match).length === 0;

async function mergeIntoBackup(
  local: RestoreEntry,
  account: string,
  isSplitOff = false,
): Promise<RestoreEntry | null> {
  const { id } = local.match;
  const found = await readBackup(id);
  if (!found) {
    // A recording that was one match with another again may have to be split off anew.
    if (!isSplitOff && (await isDiscarded(local))) return null;
    return asOf(local, await add(rowOf(local, account)));
  }

  const both = found.record && mergeRecords(local, found.record);
  // Somebody else's correction is no second match of the account: what it has changed itself counts.
  const isCorrectedTwice = found.isHandedOver && (both?.splitOff || !both?.keepsPoints);
  const merged = isCorrectedTwice ? null : both;
  if (merged && !merged.keepsPoints && isBeingRecorded(id)) return null;
  if (merged?.splitOff) {
    // Before the backup that holds it is replaced: whatever happens in between, none of the two is lost.
    if (!(await mergeIntoBackup(merged.splitOff, account, true))) return null;
  }
  if (merged?.rejoined) {
    const { match, events } = merged.rejoined;
    const log = events.map((event) => event.id);
    await backend.rpc("discard_match", { p_match_id: match.id, p_log: log }).throwOnError();
  }
  const record = merged?.record ?? local;
  if (found.record && isSame(record, found.record)) return asOf(record, found.at);
  const at = await replace(rowOf(record, account), found.at);
  return at ? asOf(record, at) : null;
}

/**
 * Backs up a match together with what another device has backed up of it. Answers what the backup now holds, or null
 * when that has to wait: another device wrote at the same moment, discarded the match, or recorded other points than are
 * being recorded here. Throws when the backend cannot be reached or refuses.
 */
export async function writeBackup(local: RestoreEntry, account: string): Promise<RestoreEntry | null> {
  const known = local.match.backed_up_at;
  const at = known && (await replace(rowOf(local, account), known));
  return at ? asOf(local, at) : mergeIntoBackup(local, account);
}
