/*
 * Turns a match from the device into backend rows and sends them in a fixed order: players, match,
 * participants, events, and for some matches the match row once more. Before anything is sent,
 * player ids are settled, first the account's own and then those of players who have an account,
 * because the later rows are built from these ids. Each write has to succeed before the next one
 * starts, and the upserts let an interrupted push be repeated. The lookup by player number also
 * serves the invites.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { getEvents, markEventsSynced } from "@/store/events";
import type { MatchPlayerRow, MatchRow, Side, StoredEventRow } from "@/store/types";
import { mapEvents } from "./point-events";

type EndReason = "completed" | "retired" | "abandoned" | null;

/**
 * Being a Record over the status, this stops compiling when a status is added without a reason
 * here.
 */
const END_REASONS: Record<MatchRow["status"], EndReason> = {
  live: null,
  finished: "completed",
  retired: "retired",
  aborted: "abandoned",
};

/** The player row that stands for the account itself, or null while the backend has none. */
export async function canonicalSelfPlayerId(account: string): Promise<string | null> {
  // Rows merged into another player do not count. With maybeSingle no row gives null, while two
  // unmerged rows of one account are an error and throw.
  const { data, error } = await backend
    .from("players")
    .select("id")
    .eq("profile_id", account)
    .is("merged_into", null)
    .maybeSingle();
  if (error) throw error;
  return data?.id ?? null;
}

/** Players that belong to an account, by the ÖTV player id of that account. */
export async function spielerZuVerbandsnummern(oetvIds: string[]): Promise<Map<string, string>> {
  // Goes from number to profile and from profile to player, since the player rows are found by
  // profile id only. Numbers without an account are simply absent from the map. An error in either
  // answer is not thrown: its data is null and counts as nobody found.
  const found = new Map<string, string>();
  if (oetvIds.length === 0) return found;
  const profiles = await backend
    .from("profiles")
    .select("id, oetv_player_id")
    .filter("oetv_player_id", "in", inList(oetvIds));
  const oetvIdOf = new Map<string, string>(
    (profiles.data ?? []).flatMap((row) => (row.oetv_player_id ? [[row.id, row.oetv_player_id]] : [])),
  );
  if (oetvIdOf.size === 0) return found;
  const players = await backend
    .from("players")
    .select("id, profile_id")
    .in("profile_id", [...oetvIdOf.keys()])
    .eq("claim_status", "claimed")
    .is("merged_into", null);
  for (const player of players.data ?? []) {
    const oetvId = oetvIdOf.get(player.profile_id ?? "");
    // If an account has several claimed players, the first one returned stays.
    if (oetvId && !found.has(oetvId)) found.set(oetvId, player.id);
  }
  return found;
}

/**
 * Puts the account's own player id in place of one player's: the first who is no guest on the tracker's side. Both
 * partners of a restored doubles match are no guests, and one id twice in a match is refused.
 */
function withOwnPlayer(match: MatchRow, selfId: string): MatchPlayerRow[] {
  const { players, tracker_side: side } = match;
  // Without a tracker side nobody can be told to be the account, and if its id is already in the
  // match, a second one would be refused.
  if (!side || players.some((player) => player.player_id === selfId)) return players;
  const own = players.find((player) => player.side === side && !player.is_guest);
  // Compares by object, so exactly one row changes. When the side has only guests, own is
  // undefined and all rows stay as they are.
  return players.map((player) => (player === own ? { ...player, player_id: selfId } : player));
}

async function withClaimedPlayers(players: MatchPlayerRow[], selfId: string): Promise<MatchPlayerRow[]> {
  const others = players.filter((player) => player.player_id !== selfId);
  const oetvIds = [...new Set(others.flatMap((player) => player.oetv_player_id || []))];
  // A lookup that throws must not stop the push: the players then keep the ids they have on the
  // device.
  const claimed = await spielerZuVerbandsnummern(oetvIds).catch(() => new Map<string, string>());
  const used = new Set(players.map((player) => player.player_id));
  return players.map((player) => {
    const id = claimed.get(player.oetv_player_id ?? "");
    if (!id || player.player_id === selfId || used.has(id)) return player;
    // Keeps the ids unique within the match. If p1 and p2 both carry a number that belongs to c9,
    // p1 becomes c9 and p2 finds c9 used and stays p2.
    used.delete(player.player_id);
    used.add(id);
    return { ...player, player_id: id };
  });
}

/**
 * The stored values are positions among the players of a side: { A: 1, B: 0 } means the second
 * player of A and the first of B. The players must be those with the final ids, in their original
 * order, or the result names somebody else. A position without a player gives null.
 */
function firstServerIds({ discipline, first_servers: first }: MatchRow, players: MatchPlayerRow[]) {
  if (discipline !== "doubles" || !first) return null;
  const idOf = (side: Side) =>
    players.filter((player) => player.side === side)[first[side]]?.player_id ?? null;
  return { A: idOf("A"), B: idOf("B") };
}

const matchColumns = (match: MatchRow, account: string, players: MatchPlayerRow[]) => ({
  id: match.id,
  tracker_profile_id: account,
  status: match.status,
  match_kind: match.match_kind,
  best_of: match.best_of,
  games_per_set: match.games_per_set,
  tiebreak_at: match.tiebreak_at,
  tiebreak_points: match.tiebreak_points,
  final_set_mode: match.final_set_mode,
  match_tiebreak_points: match.match_tiebreak_points,
  scoring_mode: match.scoring_mode,
  games_start: match.games_start ?? 0,
  nur_tiebreaks: match.nur_tiebreaks ?? false,
  whistle_mode: match.whistle_mode,
  whistle_countdown_min: match.whistle_countdown_min,
  advanced_stats: match.advanced_stats,
  first_server: match.first_server,
  discipline: match.discipline ?? "singles",
  doubles_first_servers: firstServerIds(match, players),
  tracker_side: match.tracker_side,
  winner_side: match.winner_side,
  score_summary: match.score_summary ? { text: match.score_summary } : null,
  share_scope: match.share_scope,
  started_at: match.started_at,
  finished_at: match.finished_at,
  end_reason: END_REASONS[match.status],
});

type Write = PromiseLike<{ error: { code: string } | null }>;

async function succeeded(write: Write): Promise<boolean> {
  const { error } = await write;
  // An error with a code is a refusal by the backend and gives false. One without a code means
  // that no answer came, so it is thrown.
  if (error && !error.code) throw error;
  return !error;
}

/**
 * Writes a match as rows of its own: players, match, participants and the events that are not synced yet. A match
 * that has ended stays "live" in the backend until its points are there. False at the first refused write; throws when
 * there is no answer.
 */
export async function pushNormalized(
  match: MatchRow,
  account: string,
  selfId: string,
  log?: StoredEventRow[],
): Promise<boolean> {
  const own = withOwnPlayer(match, selfId);
  // Runs after the own id is in place, because the account's own player is left out of the lookup.
  const players = match.oetv_tournament_id ? await withClaimedPlayers(own, selfId) : own;

  const others = players.filter((player) => player.player_id !== selfId);
  const playerRows = others.map((player) => ({
    id: player.player_id,
    display_name: player.display_name,
    created_by: account,
    claim_status: "unclaimed" as const,
  }));
  // Player rows that exist already stay untouched; otherwise a repeated push would set a claimed
  // player back to "unclaimed".
  const keepExisting = { onConflict: "id", ignoreDuplicates: true };
  if (others.length > 0 && !(await succeeded(backend.from("players").upsert(playerRows, keepExisting)))) {
    return false;
  }

  const events = log ?? (await getEvents(match.id));
  const unsynced = new Set(events.filter((event) => !event.synced).map((event) => event.id));
  // The whole log is mapped and only then cut down to what is not synced yet.
  const eventRows = mapEvents(match, events).filter((row) => unsynced.has(row.id));
  const hasNewPoints = eventRows.some((row) => row.event_type !== "annotation" && row.event_type !== "undo");
  // A finished match with three new points is first written as "live" without an end reason, then
  // come the points, then "finished". If only notes or undos are new, the final status is written
  // at once.
  const isHeld = hasNewPoints && match.status !== "live";

  const matchRow = matchColumns(match, account, players);
  const writeMatch = (row: typeof matchRow) =>
    succeeded(backend.from("matches").upsert(row, { onConflict: "id" }));
  if (!(await writeMatch(isHeld ? { ...matchRow, status: "live", end_reason: null } : matchRow)))
    return false;

  const participants = players.map((player) => ({
    match_id: match.id,
    side: player.side,
    player_id: player.player_id,
    participation_status: "confirmed",
  }));
  // Sending the same participant again updates the row instead of adding a second one.
  const perPlayer = { onConflict: "match_id,player_id" };
  if (!(await succeeded(backend.from("match_players").upsert(participants, perPlayer)))) return false;

  if (eventRows.length > 0) {
    if (!(await succeeded(backend.from("point_events").upsert(eventRows, { onConflict: "id" }))))
      return false;
    // Only after the backend has taken the rows; a push that fails earlier leaves the events
    // unsynced, and the next one sends them again.
    await markEventsSynced([...unsynced]);
  }
  // If this last write fails, the points are already marked as synced, so the next push holds
  // nothing back and writes the final status directly.
  return !isHeld || writeMatch(matchRow);
}
