import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import type { RowOf } from "@/backend/row-of";
import { inBloecken } from "@/store/events";
import { readPendingDeletes } from "@/store/pending-deletes";
import { addTombstone, getTombstones, removeTombstones } from "@/store/tombstones";
import type { Tournament } from "@/store/tournament";
import { withUnsent } from "@/store/tournament-changes";
import {
  deleteTournament,
  getTournament,
  listTournaments,
  saveTournament,
  storeMergedTournament,
} from "@/store/tournaments";
import { contentOf, isSameTournament, mergeTournaments } from "./merge-tournaments";
import { getSharedCache } from "./shared-tournaments/shared-cache";
import { asShown } from "./shared-tournaments/shared-results";

const backups = () => backend.from("tournament_backups");

type BackupRow = Pick<
  RowOf<"tournament_backups", { payload: { tournament?: Tournament; discarded?: true } | null }>,
  "tournament_id" | "updated_at" | "payload"
>;

type ListedBackup = Pick<BackupRow, "tournament_id" | "updated_at"> & { discarded: true | null };

type Backup = {
  id: string;
  at: string;
  /** Null where it was discarded, or is damaged. */
  tournament: Tournament | null;
  isDiscarded: boolean;
};

const BACKUPS_AT_ONCE = 50;

const isText = (value: unknown): boolean => typeof value === "string" && value !== "";

function isUsable(tournament: Tournament | undefined, id: string): tournament is Tournament {
  if (tournament?.id !== id) return false;
  return [tournament.status, tournament.created_at].every(isText) && Array.isArray(tournament.events);
}

function backupFrom({ tournament_id: id, updated_at: at, payload }: BackupRow): Backup {
  const stored = payload?.tournament;
  const tournament = isUsable(stored, id) ? { ...stored, synced: true, backed_up_at: at } : null;
  return { id, at, tournament, isDiscarded: payload?.discarded === true };
}

async function readBackups(ids: string[]): Promise<Backup[]> {
  const { data } = await backups()
    .select("tournament_id, updated_at, payload")
    .filter("tournament_id", "in", inList(ids))
    .overrideTypes<BackupRow[], { merge: false }>()
    .throwOnError();
  return data.map(backupFrom);
}

const rowOf = (tournament: Tournament, account: string) => ({
  tournament_id: tournament.id,
  profile_id: account,
  payload: { tournament: contentOf(tournament) },
});

/** Replaces the backup of that time. Answers the time of the new one; null when another device has written since. */
async function replace(row: ReturnType<typeof rowOf>, writtenAt: string): Promise<string | null> {
  const { data } = await backups()
    .update(row)
    .eq("tournament_id", row.tournament_id)
    .eq("updated_at", writtenAt)
    .select("updated_at")
    .throwOnError();
  return data[0]?.updated_at ?? null;
}

const asOf = (tournament: Tournament, backed_up_at: string | null): Tournament | null =>
  backed_up_at ? { ...tournament, backed_up_at } : null;

/** Writes a tournament together with what another device has written. "gone": the account has discarded it there. */
async function writeBackup(local: Tournament, account: string): Promise<Tournament | "gone" | null> {
  const known = local.backed_up_at;
  const at = known && (await replace(rowOf(local, account), known));
  if (at) return asOf(local, at);

  const [found] = await readBackups([local.id]);
  if (!found) {
    const row = backups().insert(rowOf(local, account)).select("updated_at").single();
    return asOf(local, (await row.throwOnError()).data.updated_at);
  }
  // Without a backup that it knew, somebody has just joined it again.
  if (found.isDiscarded && known) return "gone";
  const merged = found.tournament ? mergeTournaments(local, found.tournament) : local;
  if (found.tournament && isSameTournament(merged, found.tournament)) return found.tournament;
  return asOf(merged, await replace(rowOf(merged, account), found.at));
}

/** The stored tournament with what its backup holds. What the backup lacks waits to be sent. */
function joined(stored: Tournament, backup: Tournament): Tournament {
  const merged = { ...mergeTournaments(stored, backup), backed_up_at: backup.backed_up_at };
  const synced = isSameTournament(merged, backup);
  return {
    ...merged,
    synced,
    unsent: synced ? undefined : (stored.unsent ?? (stored.synced ? [] : undefined)),
  };
}

/** Backs up one own tournament as the device holds it now. True once that is done. */
export async function backUpTournament(id: string): Promise<boolean> {
  const account = await eigeneKontoId();
  const local = account && (await getTournament(id));
  if (!local || (local.owner_profile_id ?? account) !== account) return false;
  const written = await writeBackup({ ...local, owner_profile_id: account }, account).catch(() => null);
  if (written === "gone") await deleteTournament(id);
  else if (written) {
    // What has changed here meanwhile waits for the next push.
    await storeMergedTournament(id, (stored) =>
      joined(
        withUnsent({ ...local, synced: true, unsent: undefined }, { ...stored, synced: false }),
        written,
      ),
    );
  }
  return written !== null;
}

async function takeOver(backup: Tournament, account: string): Promise<void> {
  const rows = (await getSharedCache(backup.id))?.rows ?? [];
  await storeMergedTournament(backup.id, (stored) => {
    if ((stored.backed_up_at ?? "") >= (backup.backed_up_at ?? "")) return null;
    // The sharing has ended on another device, which need not know all that was shown here.
    const hasEnded = stored.shared && !backup.shared && !stored.unsent?.includes("shared");
    return joined(hasEnded ? withUnsent(stored, asShown(stored, rows, account)) : stored, backup);
  });
}

/**
 * Fetches the account's own tournaments that other devices have changed, and those that this one lacks. Answers how many
 * of these there were.
 */
export async function followTournaments(account: string): Promise<number> {
  const columns: string = "tournament_id, updated_at, discarded:payload->discarded";
  const listed = await alleSeiten((from, to) =>
    backups()
      .select(columns)
      .eq("profile_id", account)
      .order("tournament_id")
      .range(from, to)
      .overrideTypes<ListedBackup[], { merge: false }>(),
  );
  const stored = await listTournaments();
  const known = new Map(stored.map((tournament) => [tournament.id, tournament.backed_up_at]));
  const held = new Map(stored.flatMap(({ id, shared }) => (shared ? [[shared.id, id] as const] : [])));
  const waiting = new Set((await readPendingDeletes()).map(({ id }) => id));
  const deleted = await getTombstones();

  const changed: string[] = [];
  for (const { tournament_id: id, updated_at, discarded } of listed) {
    if (discarded) {
      if (!deleted.has(id)) await addTombstone(id);
      if (known.get(id)) await deleteTournament(id);
    } else if (!waiting.has(id) && known.get(id) !== updated_at) changed.push(id);
  }

  let created = 0;
  for (const block of inBloecken(changed, BACKUPS_AT_ONCE)) {
    for (const { id, tournament } of await readBackups(block)) {
      const sharedId = tournament?.shared?.id;
      // One that was joined here, and from before every device gave its record the same id.
      if (!tournament || (sharedId && (held.get(sharedId) ?? id) !== id)) continue;
      if (sharedId) held.set(sharedId, id);
      if (await getTournament(id)) await takeOver(tournament, account);
      else {
        await removeTombstones([id]);
        await saveTournament(tournament);
        created += 1;
      }
    }
  }
  return created;
}
