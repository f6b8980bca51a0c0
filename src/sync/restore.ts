import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { spanne } from "@/backend/measure";
import { restoreGltaSeed } from "@/federation/glta/seed";
import { invalidateMatchCache, listAllMatches, updateMatch } from "@/store/matches";
import { purgeMatchesOfOtherAccounts, purgeTournamentsOfOtherAccounts } from "@/store/ownership";
import { getTombstones } from "@/store/tombstones";
import { getTournament, listTournaments, saveTournament } from "@/store/tournaments";
import { restoreSharedMemberships } from "@/tournaments/sharing";
import type { Tournament } from "@/tournaments/tournament";
import { beendeLoeschungen } from "./discard";
import { alleSeiten } from "./pages";
import { isOnline } from "./push";
import { restoreFromBackups } from "./restore-backups";
import { restoreFromNormalized } from "./restore-rows";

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

/** Creates the account's matches that are in the backend and not on the device. Answers how many. */
export async function restoreFromCloud(account: string): Promise<number> {
  if (!(await isOnline())) return 0;
  let fromBackups: number;
  try {
    fromBackups = await restoreFromBackups(account);
  } catch {
    return 0;
  }
  return fromBackups + (await restoreFromNormalized(account));
}

const isText = (value: unknown): boolean => typeof value === "string" && value !== "";

const isUsable = (tournament: Tournament | null | undefined): tournament is Tournament =>
  !!tournament &&
  [tournament.id, tournament.status, tournament.created_at].every(isText) &&
  Array.isArray(tournament.events);

/** Creates the account's own tournaments that are backed up and not on the device. Answers how many. */
export async function restoreTournaments(account: string): Promise<number> {
  if (!(await isOnline())) return 0;
  const backups = await alleSeiten((from, to) =>
    backend
      .from("tournament_backups")
      .select("payload")
      .eq("profile_id", account)
      .order("tournament_id")
      .range(from, to)
      .overrideTypes<{ payload: { tournament?: Tournament } | null }[], { merge: false }>(),
  );
  const held = new Set((await listTournaments()).flatMap((one) => one.shared?.id ?? []));
  const deleted = await getTombstones();

  let created = 0;
  for (const { payload } of backups) {
    const tournament = payload?.tournament;
    if (!isUsable(tournament) || deleted.has(tournament.id)) continue;
    const sharedId = tournament.shared?.id;
    if (sharedId && (deleted.has(sharedId) || held.has(sharedId))) continue;
    if (await getTournament(tournament.id)) continue;
    await saveTournament({ ...tournament, synced: true });
    if (sharedId) held.add(sharedId);
    created += 1;
  }
  return created;
}

async function reconcile(account: string): Promise<void> {
  await beendeLoeschungen().catch(() => {});
  await uebernimmGastMatches(account).catch(() => {});
  await restoreFromCloud(account);
  const restored = await restoreTournaments(account).then(
    () => true,
    () => false,
  );
  await restoreGltaSeed(account);
  if (restored) await restoreSharedMemberships(account).catch(() => {});

  // Somebody else may have signed in meanwhile; then their records are not the ones to clear away.
  const current = await eigeneKontoId();
  if (current && current !== account) return;
  await purgeMatchesOfOtherAccounts(account);
  await purgeTournamentsOfOtherAccounts(account);
  invalidateMatchCache();
}

/** Brings the device in line with the account that has signed in, before anything is pushed. */
export const reconcileLocalData = (account: string): Promise<void> =>
  spanne("reconcileLocalData", () => reconcile(account));
