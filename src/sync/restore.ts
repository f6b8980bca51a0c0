import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { spanne } from "@/backend/measure";
import { restoreGltaSeed } from "@/federation/glta/seed";
import { fetchLogs } from "@/store/logs/fetch-logs";
import { missingLogs } from "@/store/logs/missing-logs";
import { deleteMatch, invalidateMatchCache, listAllMatches, updateMatch } from "@/store/matches";
import { getMeta, setMeta } from "@/store/meta";
import {
  entkoppleMatchesVon,
  purgeMatchesOfOtherAccounts,
  purgeTournamentsOfOtherAccounts,
} from "@/store/ownership";
import { finishDeletions } from "./discard";
import { endFirstRestore, forgetOtherRestores } from "./first-restore";
import { isOnline } from "./push";
import { grabsteineFuer, restoreFromBackups } from "./restore-backups";
import { endedMatchIds, restoreFromNormalized } from "./restore-rows";
import { restoreSharedMemberships } from "./shared-tournaments/sharing";
import { followTournaments } from "./tournament-backup";

const LAST_ACCOUNT = "last_account";

/** Where the account before this one was deleted on another device, its matches here are nobody's, as they are there. */
async function releaseMatchesOfDeleted(account: string): Promise<void> {
  const last = await getMeta(LAST_ACCOUNT);
  if (last === account) return;
  if (last) {
    const known = await backend.from("profiles").select("id").in("id", [account, last]).throwOnError();
    // Whoever is not signed in any more sees nobody.
    if (!known.data.some(({ id }) => id === account)) throw new Error("signed out");
    if (known.data.length === 1) await entkoppleMatchesVon(last);
  }
  await setMeta(LAST_ACCOUNT, account);
}

/** Makes the matches that were recorded without an account the account's own. Answers how many. */
export async function uebernimmGastMatches(account: string): Promise<number> {
  let adopted = 0;
  for (const match of await listAllMatches()) {
    if (match.tracker_profile_id) continue;
    const changed = await updateMatch(match.id, (stored) =>
      stored.tracker_profile_id ? null : { ...stored, tracker_profile_id: account, synced: false },
    );
    if (changed) adopted += 1;
  }
  return adopted;
}

/**
 * Creates the account's matches that are in the backend and not on the device. Answers whether all of them are here
 * now; throws when matches could be read and not stored.
 */
export async function restoreFromCloud(account: string): Promise<boolean> {
  if (!(await isOnline())) return false;
  // Both at once: a match that another device pushes meanwhile gets its backup before its row. Read the other way
  // round, it would seem to have no backup and come without its points.
  const [ended, backups] = await Promise.allSettled([endedMatchIds(account), restoreFromBackups(account)]);
  if (ended.status === "rejected" || backups.status === "rejected") return false;
  return restoreFromNormalized(account, ended.value);
}

/** Fetches the logs of the restored matches, newest first. Answers whether all of them are here now. */
export async function restoreLogs(account: string): Promise<boolean> {
  const missingMatches = async () => {
    const missing = await missingLogs();
    if (missing.size === 0) return [];
    const matches = await listAllMatches();
    return matches.filter(({ id, tracker_profile_id }) => missing.has(id) && tracker_profile_id === account);
  };
  const before = await missingMatches();
  if (before.length === 0) return true;
  if (!(await isOnline())) return false;
  await fetchLogs(before.map(({ id }) => id));

  const left = await missingMatches();
  // Matches that another device has deleted before their logs came.
  const deleted = left.length > 0 ? await grabsteineFuer(account).catch(() => new Set()) : new Set();
  for (const { id } of left) if (deleted.has(id)) await deleteMatch(id);
  if (left.length < before.length) invalidateMatchCache();
  return left.every(({ id }) => deleted.has(id));
}

const succeeds = (work: Promise<unknown>): Promise<boolean> =>
  work.then(
    () => true,
    () => false,
  );

async function reconcile(account: string): Promise<boolean> {
  await finishDeletions().catch(() => {});
  const knowsLast = await succeeds(releaseMatchesOfDeleted(account));
  await uebernimmGastMatches(account).catch(() => {});
  let hasMatches = false;
  try {
    hasMatches = await restoreFromCloud(account);
  } finally {
    endFirstRestore(account, "matches", hasMatches);
  }
  const hasTournaments = await succeeds(followTournaments(account));
  await restoreGltaSeed(account);
  const hasShared = hasTournaments && (await succeeds(restoreSharedMemberships(account)));
  endFirstRestore(account, "tournaments", hasShared);

  // Somebody else may have signed in meanwhile; then their records are not the ones to clear away.
  const current = await eigeneKontoId();
  if (current && current !== account) return false;
  forgetOtherRestores(account);
  if (knowsLast) await purgeMatchesOfOtherAccounts(account);
  await purgeTournamentsOfOtherAccounts(account);
  invalidateMatchCache();
  return hasMatches && hasShared;
}

/**
 * Brings the device in line with the account that has signed in, before anything is pushed. Answers whether all that
 * the account has elsewhere is here now.
 */
export const reconcileLocalData = (account: string): Promise<boolean> =>
  spanne("reconcileLocalData", () => reconcile(account));
