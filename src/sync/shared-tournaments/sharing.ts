import { confirmedAccount, eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { isConnectionFailure } from "@/backend/failure-text";
import { newId } from "@/platform/ids";
import { queueCloudDelete } from "@/store/pending-deletes";
import { getTombstones } from "@/store/tombstones";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import { listTournaments, saveTournament, updateTournament } from "@/store/tournaments";
import { ensureResultIds } from "./result-ids";
import {
  forgetSharedRow,
  getSharedCache,
  type SharedMember,
  type SharedResultRow,
  setSharedCache,
} from "./shared-cache";
import { asShown } from "./shared-results";
import {
  adoptStructure,
  materializeFromStructure,
  recordId,
  type SharedTournamentStructure,
  structureFrom,
  structureOf,
  withParticipant,
} from "./shared-structure";

type SharedTournamentRow = { structure: unknown; rev: number; owner_profile_id: string };

export type SharedJoinReply = {
  tournament_id: string;
  structure: unknown;
  rev: number;
  results?: SharedResultRow[] | null;
};

export type SharedPullOutcome = "ok" | "offline" | "detached";
export type SharedLeaveOutcome = "ok" | "failed";
export type SharedPushTally = { ok: number; failed: number };

/** The backend's answer for a row that an earlier attempt has already written. */
const ALREADY_THERE = "23505";

/** The account as the backend confirms it now, for whoever waits for an answer: fails without a connection. */
async function answeredAccount(): Promise<string | null> {
  const { data, error } = await backend.auth.getUser();
  refuseSilence(error);
  return data.user?.id ?? null;
}

/** What the backend refuses has no result. That it could not be reached is another matter, and worth telling. */
function refuseSilence(error: unknown): void {
  if (isConnectionFailure(error)) throw error;
}

/** Another account's records stay on the device until they are backed up; the backend hides its sharing from this one. */
const isOwn = ({ owner_profile_id: owner }: Tournament, account: string): boolean =>
  !owner || owner === account;

async function endSharing(id: string, account: string): Promise<void> {
  const rows = (await getSharedCache(id))?.rows ?? [];
  await updateTournament(id, (stored) => asShown(stored, rows, account));
}

const rowOf = (event: TournamentEvent, result: UnsentResult) => ({
  id: result.id,
  event_id: event.id,
  round: result.round,
  won: result.round === "META" ? null : result.won,
  opponent: result.opponent ?? null,
  score: result.score ?? null,
  payload: result.payload ?? null,
  recorded_at: result.recorded_at,
});

type UnsentResult = TournamentResult & { id: string; recorded_at: string };

const isUnsent = (result: TournamentResult, account: string): result is UnsentResult =>
  !result.synced &&
  !!result.id &&
  !!result.recorded_at &&
  (!result.recorded_by || result.recorded_by === account);

/** What the account has taken out and the other members still see. */
async function removedRows({ id, events }: Tournament, account: string): Promise<string[]> {
  const removed = new Set(events.flatMap((event) => event.removed ?? []));
  const rows = removed.size > 0 ? (await getSharedCache(id))?.rows : [];
  return rows?.flatMap((row) => (row.recorded_by === account && removed.has(row.id) ? row.id : [])) ?? [];
}

/**
 * Sends the account's results that the other members do not have yet, and takes back what was taken out. True when none
 * was refused.
 */
export async function pushSharedRows(tournament: Tournament, knownAccount?: string | null): Promise<boolean> {
  const { shared } = tournament;
  if (!shared) return true;
  const account = knownAccount ?? (await confirmedAccount());
  if (!account) return false;

  const rows = tournament.events.flatMap((event) =>
    event.results.filter((result) => isUnsent(result, account)).map((result) => rowOf(event, result)),
  );
  const written = new Set<string | undefined>();
  for (const row of rows) {
    const { error } = await backend
      .from("shared_tournament_results")
      .insert({ ...row, tournament_id: shared.id, recorded_by: account });
    if (!error || error.code === ALREADY_THERE) written.add(row.id);
  }
  if (written.size > 0) await markSent(tournament.id, written, account);
  for (const id of await removedRows(tournament, account)) await deleteSharedRow(tournament, id);
  return written.size === rows.length;
}

async function markSent(
  tournamentId: string,
  written: Set<string | undefined>,
  account: string,
): Promise<void> {
  const marked = (result: TournamentResult): TournamentResult =>
    result.id && written.has(result.id)
      ? { ...result, synced: true, recorded_by: result.recorded_by ?? account }
      : result;
  await updateTournament(tournamentId, (stored) => ({
    ...stored,
    events: stored.events.map((event) => ({ ...event, results: event.results.map(marked) })),
    synced: false,
  }));
}

/** Sends the unsent results of every shared tournament of the signed-in account. */
export async function pushAllSharedRows(): Promise<SharedPushTally> {
  const tally = { ok: 0, failed: 0 };
  const account = await eigeneKontoId();
  if (!account) return tally;
  for (const tournament of await listTournaments()) {
    const hasUnsent = tournament.events.some((event) =>
      event.results.some((result) => result.id && !result.synced),
    );
    if (!tournament.shared || !isOwn(tournament, account)) continue;
    if (!hasUnsent && (await removedRows(tournament, account)).length === 0) continue;
    if (await pushSharedRows(tournament, account)) tally.ok += 1;
    else tally.failed += 1;
  }
  return tally;
}

/**
 * Starts sharing an own tournament. Null when it is shared already or the backend refuses. It is shared under its own
 * id: after a lost answer it is still the same, here and on the account's other devices.
 */
export async function shareTournament(tournament: Tournament): Promise<Tournament | null> {
  const { id } = tournament;
  const account = tournament.shared ? null : await answeredAccount();
  if (!account) return null;
  const { error } = await backend.rpc("create_shared_tournament", {
    p_id: id,
    p_structure: structureOf(tournament, account),
  });
  refuseSilence(error);
  return error ? null : markShared(id, account);
}

async function markShared(id: string, account: string): Promise<Tournament | null> {
  // Also what a partner entered when the tournament was shared before: nobody else has it now.
  const unsent = (result: TournamentResult) => ({ ...result, recorded_by: account, synced: false });
  const shared = await updateTournament(id, (stored) => ({
    ...stored,
    events: ensureResultIds(stored, newId, account).tournament.events.map((event) => ({
      ...withParticipant(event, account),
      results: event.results.map(unsent),
    })),
    shared: { id, role: "owner" },
    owner_profile_id: stored.owner_profile_id ?? account,
    synced: false,
  }));
  if (shared) await pushSharedRows(shared, account);
  return shared;
}

/** A new invite code, which nobody stores; null when there is none to be had. */
export async function rotateInvite({ shared }: Tournament): Promise<string | null> {
  if (!shared) return null;
  const { data, error } = await backend.rpc("rotate_tournament_invite", { p_tid: shared.id });
  refuseSilence(error);
  return error ? null : data;
}

/** The account's record of a tournament that somebody shares. One that was shared before goes on. */
async function recordOf(
  structure: SharedTournamentStructure,
  shared: NonNullable<Tournament["shared"]>,
  account: string,
): Promise<Tournament> {
  const copy = materializeFromStructure(structure, shared, account);
  const known = await updateTournament(copy.id, (stored) => ({
    ...adoptStructure(stored, structure, account),
    shared,
  }));
  if (!known) await saveTournament(copy);
  return known ?? copy;
}

/** Joins by invite code. Null when the code is wrong or expired. */
export async function joinSharedTournament(code: string): Promise<Tournament | null> {
  const account = await answeredAccount();
  if (!account) return null;
  const { data, error } = await backend.rpc("join_shared_tournament", { p_code: code.trim() });
  refuseSilence(error);
  const reply = error ? null : (data as SharedJoinReply | null);
  if (!reply) return null;

  const { rev, results } = reply;
  const structure = structureFrom(reply.structure);
  const known = (await listTournaments()).find((one) => one.shared?.id === reply.tournament_id);
  const membership = { id: reply.tournament_id, role: "member" } as const;
  const tournament = known ?? (await recordOf(structure, membership, account));
  await setSharedCache(tournament.id, { rev, structure, rows: results ?? [], members: [] });
  return tournament;
}

const sharedRow = (sharedId: string) =>
  backend
    .from("shared_tournaments")
    .select("structure, rev, owner_profile_id")
    .eq("id", sharedId)
    .maybeSingle<SharedTournamentRow>();

async function loadRows(sharedId: string): Promise<SharedResultRow[] | null> {
  const { data } = await backend
    .from("shared_tournament_results")
    .select("id, event_id, round, won, opponent, score, payload, recorded_by, recorded_at")
    .eq("tournament_id", sharedId)
    .overrideTypes<SharedResultRow[], { merge: false }>();
  return data;
}

async function loadMembers(sharedId: string): Promise<SharedMember[] | null> {
  const { data } = await backend
    .from("shared_tournament_members")
    .select("profile_id, profiles(display_name)")
    .eq("tournament_id", sharedId);
  return (
    data?.map(({ profile_id, profiles }) => ({ profile_id, display_name: profiles?.display_name ?? null })) ??
    null
  );
}

/** Sends again what the members do not see although it was sent, as after the tournament was shared anew. */
async function noteMissing(id: string, rows: SharedResultRow[]): Promise<void> {
  const shown = new Set<string | undefined>(rows.map((row) => row.id));
  const isMissing = (result: TournamentResult) => result.synced && !shown.has(result.id);
  await updateTournament(id, (stored) => {
    if (!stored.events.some(({ results }) => results.some(isMissing))) return null;
    const events = stored.events.map((event) => ({
      ...event,
      results: event.results.map((result) => (isMissing(result) ? { ...result, synced: false } : result)),
    }));
    return { ...stored, events, synced: false };
  });
}

/** Fetches what the other members have changed. "detached": the sharing has ended and the record is its own again. */
export async function pullShared(tournament: Tournament): Promise<SharedPullOutcome> {
  const { id, shared } = tournament;
  if (!shared) return "ok";
  if (!(await eigeneKontoId())) return "offline";
  const { data: row, error } = await sharedRow(shared.id);
  if (error) return "offline";
  if (!row) {
    // A session that has run out sees no rows either.
    const account = await confirmedAccount();
    if (!account || !isOwn(tournament, account)) return "offline";
    await endSharing(id, account);
    return "detached";
  }

  const { rev } = row;
  const structure = structureFrom(row.structure);
  const cache = await getSharedCache(id);
  if (rev > (cache?.rev ?? 0)) {
    const account = await confirmedAccount();
    if (!account) return "offline";
    await updateTournament(id, (stored) => adoptStructure(stored, structure, account));
  }
  const [rows, members] = await Promise.all([loadRows(shared.id), loadMembers(shared.id)]);
  if (rows) await noteMissing(id, rows);
  // What could not be read stays as it was.
  await setSharedCache(id, {
    rev,
    structure,
    rows: rows ?? cache?.rows ?? [],
    members: members ?? cache?.members ?? [],
  });
  return "ok";
}

/** Takes back a result that the other members see. */
export async function deleteSharedRow({ id, shared }: Tournament, rowId: string): Promise<void> {
  if (!shared) return;
  const profile_id = await eigeneKontoId();
  const { error } = await backend.from("shared_tournament_results").delete().eq("id", rowId);
  if (error) await queueCloudDelete({ id: rowId, table: "shared_tournament_results", key: "id", profile_id });
  await forgetSharedRow(id, rowId);
}

/** Leaves a shared tournament; its owner ends the sharing for everybody. The local record keeps all results. */
export async function leaveShared(tournament: Tournament): Promise<SharedLeaveOutcome> {
  const { id, shared } = tournament;
  if (!shared) return "ok";
  const account = await eigeneKontoId();
  if (!account || !isOwn(tournament, account)) return "failed";
  // Whatever the others have entered by now stays here.
  if ((await pullShared(tournament)) === "detached") return "ok";
  const { error } =
    shared.role === "owner"
      ? await backend.from("shared_tournaments").delete().eq("id", shared.id)
      : await backend
          .from("shared_tournament_members")
          .delete()
          .eq("tournament_id", shared.id)
          .eq("profile_id", account);
  if (error) return "failed";
  await endSharing(id, account);
  return "ok";
}

/** Brings back the shared tournaments of an account that this device does not have. Answers how many. */
export async function restoreSharedMemberships(account: string): Promise<number> {
  const memberships = await backend
    .from("shared_tournament_members")
    .select("tournament_id")
    .eq("profile_id", account)
    .throwOnError();
  if (memberships.data.length === 0) return 0;
  const held = await listTournaments();
  const known = new Set(held.flatMap((one) => one.shared?.id ?? []));
  const deleted = await getTombstones();

  let created = 0;
  for (const { tournament_id: sharedId } of memberships.data) {
    if (deleted.has(sharedId) || known.has(sharedId)) continue;
    const { data: row } = await sharedRow(sharedId).throwOnError();
    if (!row) continue;
    const isOwner = row.owner_profile_id === account;
    if (isOwner && held.some(({ id }) => id === sharedId)) {
      // It was shared on another device, or here without an answer.
      await markShared(sharedId, account);
      continue;
    }
    const membership = { id: sharedId, role: isOwner ? "owner" : "member" } as const;
    if (deleted.has(recordId(membership, account))) continue;
    const structure = structureFrom(row.structure);
    const copy = await recordOf(structure, membership, account);
    await setSharedCache(copy.id, { rev: row.rev, structure, rows: [], members: [] });
    created += 1;
  }
  return created;
}
