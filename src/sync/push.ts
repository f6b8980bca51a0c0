import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { spanne } from "@/backend/measure";
import { sendUnsentSets } from "@/championship/meeting/live/unsent-sets";
import { inTurn } from "@/common/in-turn";
import { publishRecording, recordingsFor } from "@/federation/recordings";
import { networkOnline } from "@/platform/network";
import { markEventsSynced, offeneMatchIds } from "@/store/events";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { listAllMatches, updateMatch } from "@/store/matches";
import { readPendingDeletes, removePendingDeletes } from "@/store/pending-deletes";
import { type RestoreEntry, readEntry, storeBackedUp } from "@/store/restore-batch";
import { snapshotOfLog } from "@/store/stats-snapshot";
import type { Tournament } from "@/store/tournament";
import { listTournaments } from "@/store/tournaments";
import type { MatchRow, PendingCloudDelete } from "@/store/types";
import { correctCard } from "./correct-card";
import { deleteRows, sendDiscards } from "./discard";
import { followOtherDevices, leaveDiscarded } from "./follow-devices";
import { writeBackup } from "./match-backup";
import { pushAllSharedRows } from "./shared-tournaments/sharing";
import { backUpTournament, followTournaments } from "./tournament-backup";
import { writeMissingRows, writeRows } from "./write-rows";

// When this runs is decided in `shell/duties/sync-trigger.ts`. The score that a draw match shows while it is played goes
// out apart from it, in `recording/live/live-publisher.ts`.

export type PushResult = { pushed: number; failed: number };

export const isOnline = (): Promise<boolean> => networkOnline();

const belongsTo = (owner: string | null, account: string): boolean => !owner || owner === account;

/**
 * Shows the final recording at its draw match, but not again once the account has withdrawn it there. Never fails;
 * answers whether it has ever been shown.
 */
async function publishFinal({ match, events }: RestoreEntry, account: string): Promise<true | undefined> {
  const { oetv_tournament_id: tournamentId, oetv_match_key: matchKey, was_published } = match;
  if (!tournamentId || !matchKey || match.status === "live") return was_published;
  try {
    const isOwn = (recording: { recorded_by: string }) => recording.recorded_by === account;
    if (was_published && !(await recordingsFor(tournamentId, matchKey)).some(isOwn)) return true;
    const profile = await backend.from("profiles").select("display_name").eq("id", account).maybeSingle();
    await publishRecording({
      tournamentId,
      matchKey,
      recorderName: profile.data?.display_name ?? null,
      scoreSummary: match.score_summary,
      winnerSide: match.winner_side,
      payload: { match, stats: snapshotOfLog(match, events, "A") },
    });
    return true;
  } catch {
    // The match file offers to publish by hand.
    return was_published;
  }
}

async function backUpMatch(id: string): Promise<boolean> {
  if (!(await isOnline())) return false;
  const account = await eigeneKontoId();
  // A match that is still on its way to this device must not replace its backup without its points.
  await fetchLogs([id]);
  const local = account && (await readEntry(id));
  if (!local || !belongsTo(local.match.tracker_profile_id, account)) return false;

  const owned = { ...local, match: { ...local.match, tracker_profile_id: account } };
  const record = await writeBackup(owned, account).catch(() => null);
  if (!record) return false;
  const [isCardRight] = await Promise.all([correctCard(record, account), writeRows(record, account)]);
  const was_published = await publishFinal(record, account);
  await storeBackedUp(local, { ...record, match: { ...record.match, was_published } });
  await markEventsSynced(local.events.map((event) => event.id));
  // Goes out once more, with nothing that would undo what another device changes until then.
  if (!isCardRight) await updateMatch(id, (stored) => ({ ...stored, synced: false }));
  return true;
}

const backUpInTurn = (id: string): Promise<boolean> => inTurn(id, () => backUpMatch(id));

/** Backs up one match as the device holds it now. True once the backup is written. */
export const finalizeMatch = ({ id }: MatchRow): Promise<boolean> => backUpInTurn(id);

/** Backs up one own tournament as the device holds it now. True once the backup is written. */
export const finalizeTournament = (tournament: Tournament): Promise<boolean> =>
  inTurn(tournament.id, async () => (await isOnline()) && backUpTournament(tournament.id));

/** Repeats the backend deletes that failed before; those that fail again stay queued. */
export async function processPendingCloudDeletes(): Promise<void> {
  const done: PendingCloudDelete[] = [];
  for (const entry of await readPendingDeletes()) {
    // A backup that is on its way would arrive after the deletion.
    if (await inTurn(entry.id, () => deleteRows(entry))) done.push(entry);
  }
  if (done.length > 0) await removePendingDeletes(done);
}

async function runPush(): Promise<PushResult> {
  const result = { pushed: 0, failed: 0 };
  const account = (await isOnline()) && (await eigeneKontoId());
  if (!account) return result;
  const count = async (push: Promise<boolean>) => {
    if (await push.catch(() => false)) result.pushed += 1;
    else result.failed += 1;
  };

  await leaveDiscarded(account).catch(() => {});
  const open = await offeneMatchIds();
  for (const match of open.size > 0 ? await listAllMatches() : []) {
    if (open.has(match.id) && belongsTo(match.tracker_profile_id, account)) await count(finalizeMatch(match));
  }
  await writeMissingRows(account).catch(() => {});
  for (const tournament of await listTournaments()) {
    if (!tournament.synced && belongsTo(tournament.owner_profile_id, account)) {
      await count(finalizeTournament(tournament));
    }
  }
  for (const send of [sendUnsentSets, pushAllSharedRows]) {
    try {
      const sent = await send();
      result.pushed += sent.ok;
      result.failed += sent.failed;
    } catch {
      result.failed += 1;
    }
  }
  await sendDiscards(account);
  await processPendingCloudDeletes();
  for (const follow of [() => followOtherDevices(account, backUpInTurn), () => followTournaments(account)]) {
    await follow().catch(() => {
      // Tried again soon, like a push that has failed.
      result.failed ||= 1;
    });
  }
  return result;
}

/** Carries everything that the backend lacks to it: matches, own tournaments, shared results, live sets, deletions. */
export const pushAll = (): Promise<PushResult> => spanne("pushAll", runPush);
