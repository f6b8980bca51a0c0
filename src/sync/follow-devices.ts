import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { alleSeiten } from "@/backend/pages";
import { inTurn } from "@/common/in-turn";
import { offeneMatchIds } from "@/store/events";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { deleteMatchPhoto } from "@/store/match-photos";
import { deleteMatch, listAllMatches } from "@/store/matches";
import { getMeta, setMeta } from "@/store/meta";
import { isBeingRecorded } from "@/store/open-recordings";
import { readEntry, storeBackedUp } from "@/store/restore-batch";
import { tombstoneFor } from "@/store/tombstones";
import type { MatchRow } from "@/store/types";
import { correctCard } from "./correct-card";
import { isDiscarded, readBackup } from "./match-backup";
import { grabsteineFuer, restoreBackups } from "./restore-backups";

// What the account's other devices have done since this one last heard of them.

/** A write that began earlier can appear later. */
const OVERLAP_MS = 60_000;

/** Removes the matches that another device has discarded. One that has been recorded on here stays. */
export async function leaveDiscarded(account: string): Promise<void> {
  const discarded = await grabsteineFuer(account);
  const open = await offeneMatchIds();
  for (const { id, tracker_profile_id, photo_uri } of await listAllMatches()) {
    if (!discarded.has(id) || tracker_profile_id !== account || isBeingRecorded(id)) continue;
    const local = open.has(id) && (await readEntry(id).catch(() => null));
    if (local && !(await isDiscarded(local))) continue;
    await deleteMatch(id, [tombstoneFor(id)]);
    await deleteMatchPhoto(photo_uri);
  }
}

const isSameResult = (one: MatchRow, other: MatchRow): boolean =>
  one.score_summary === other.score_summary && one.winner_side === other.winner_side;

/**
 * Takes a match over as another device, or whoever recorded it, has backed it up. What waits here to be sent is merged
 * when it is sent. False when the backup has lost something that is still here.
 */
async function takeOver(id: string, account: string): Promise<boolean> {
  await fetchLogs([id]);
  const [local, backup] = [await readEntry(id), await readBackup(id)];
  if (!local || !backup?.record || !local.match.synced || local.events.some(({ synced }) => !synced))
    return true;
  const { match, events } = backup.record;
  if (events.length < local.events.length) return false;
  const goesOn = local.events.every((event, index) => event.id === events[index]?.id);
  if (!goesOn && isBeingRecorded(id)) return true;
  // Once the match is stored, nothing tells any more that its card is still to be corrected.
  if (!isSameResult(local.match, match) && !(await correctCard(backup.record, account)))
    throw new Error("no answer");
  await storeBackedUp(local, { match: { ...match, photo_uri: local.match.photo_uri }, events });
  return true;
}

/** The account's backups from a time on, of the backend's clock; without one, all of them. */
const backupsSince = (account: string, time: string | null) =>
  alleSeiten((from, to) => {
    const all = backend.from("match_backups").select("match_id, updated_at").eq("profile_id", account);
    const since = time && new Date(Date.parse(time) - OVERLAP_MS).toISOString();
    return (since ? all.gt("updated_at", since) : all).order("match_id").range(from, to);
  });

/** Fetches the matches that other devices have recorded or changed. `backUp` completes a backup from this device. */
export async function followOtherDevices(
  account: string,
  backUp: (id: string) => Promise<unknown>,
): Promise<void> {
  const key = `followed_backups_until:${account}`;
  const until = await getMeta(key);
  const backups = await backupsSince(account, until);
  const known = new Map((await listAllMatches()).map((match) => [match.id, match.backed_up_at]));
  const isNews = ({ match_id: id, updated_at }: (typeof backups)[number]) => {
    const at = known.get(id);
    // Of a match from before backups had times, the first look knows no better.
    return at ? Date.parse(at) !== Date.parse(updated_at) : !known.has(id) || until !== null;
  };
  const changed = backups.filter(isNews).map((row) => row.match_id);

  const missing = changed.filter((id) => !known.has(id));
  await restoreBackups(missing, account);
  await fetchLogs(missing);
  for (const id of changed) {
    if (known.has(id) && !(await inTurn(id, () => takeOver(id, account)))) await backUp(id);
  }
  const newest = backups
    .map((row) => row.updated_at)
    .sort()
    .at(-1);
  // Whoever is not signed in any more gets empty answers.
  if (newest && (await eigeneKontoId()) === account) await setMeta(key, newest);
}
