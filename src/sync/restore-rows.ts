/*
 * Rebuilds ended matches from the tables `matches`, `match_players` and `profiles`, with an empty
 * log in place of the points. `restoreFromNormalized` narrows the ended ids to those still missing
 * here, reads rows, participants and own name side by side, joins them, stores the result and then
 * writes backups. It has to run after the restore from backups, because `missingIds` then drops
 * whatever came with its log. A failed read ends the work before anything is stored.
 */
import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { alleSeiten } from "@/backend/pages";
import { newId } from "@/platform/ids";
import { inBloecken } from "@/store/events";
import { schreibeRestoreBatch } from "@/store/restore-batch";
import type { MatchPlayerRow, MatchRow, Side } from "@/store/types";
import { ID_BLOCK, missingIds } from "./restore-backups";

const FINAL = ["finished", "retired", "aborted"] as const;

/**
 * `finalMatches` sets the row type by override, so the compiler does not notice when a field of
 * `BackendMatch` is missing from this list.
 */
const COLUMNS =
  "id, status, match_kind, best_of, games_per_set, tiebreak_at, tiebreak_points, final_set_mode, " +
  "match_tiebreak_points, scoring_mode, games_start, nur_tiebreaks, whistle_mode, whistle_countdown_min, " +
  "advanced_stats, first_server, tracker_side, winner_side, score_summary, share_scope, started_at, finished_at, " +
  "created_at, discipline";

/** A row of the backend's `matches`: the match without its players and without its log. */
type BackendMatch = Omit<MatchRow, "players" | "synced" | "tracker_profile_id" | "score_summary"> & {
  score_summary: { text?: string | null } | null;
};

/**
 * With `||` a name of blanks counts as none too: " Anna " gives "Anna", "  " gives "?".
 */
const nameOr = (name: string | null | undefined): string => name?.trim() || "?";

/**
 * Without `ids` it reads all ended matches of the account. With `columns` set to "id" the rows
 * hold nothing but the id, whatever their type says.
 */
async function finalMatches(account: string, columns: string, ids?: string[]): Promise<BackendMatch[]> {
  return alleSeiten((from, to) => {
    const all = backend.from("matches").select(columns).eq("tracker_profile_id", account).in("status", FINAL);
    const asked = ids ? all.filter("id", "in", inList(ids)) : all;
    return asked.order("id").range(from, to).overrideTypes<BackendMatch[], { merge: false }>();
  });
}

/**
 * A match without participant rows gets no key instead of an empty list; `readMissing` relies on
 * that to fall back on `standIns`.
 */
async function teilnehmerZuMatches(ids: string[]): Promise<Map<string, MatchPlayerRow[]>> {
  const byMatch = new Map<string, MatchPlayerRow[]>();
  for (const block of inBloecken(ids, ID_BLOCK)) {
    // Several rows share a `match_id`, so `player_id` settles their order and pages neither repeat
    // nor skip one.
    const rows = await alleSeiten((from, to) =>
      backend
        .from("match_players")
        .select("match_id, side, player_id, players(display_name)")
        .filter("match_id", "in", inList(block))
        .order("match_id")
        .order("player_id")
        .range(from, to),
    );
    for (const { match_id, side, player_id, players } of rows) {
      const player = { side, player_id, display_name: nameOr(players?.display_name), is_guest: false };
      byMatch.set(match_id, [...(byMatch.get(match_id) ?? []), player]);
    }
  }
  return byMatch;
}

/**
 * A profile that does not exist gives "?"; a failed request throws and makes the whole read fail.
 */
async function eigenerAnzeigename(account: string): Promise<string> {
  const { data, error } = await backend
    .from("profiles")
    .select("display_name")
    .eq("id", account)
    .maybeSingle();
  if (error) throw error;
  return nameOr(data?.display_name);
}

/** One player a side, for a match of which the backend has no participants. */
const standIns = (trackerSide: Side | null, ownName: string): MatchPlayerRow[] =>
  (["A", "B"] as const).map((side) => {
    // For tracker side "B", A becomes the guest "?" and B the account's own player. With null both
    // sides are guests.
    const isOwn = side === trackerSide;
    return { side, player_id: newId(), display_name: isOwn ? ownName : "?", is_guest: !isOwn };
  });

/**
 * The defaults stand after the spread so that they replace nulls from the row.
 */
const matchFrom = (row: BackendMatch, account: string, players: MatchPlayerRow[]): MatchRow => ({
  ...row,
  tracker_profile_id: account,
  tiebreak_at: row.tiebreak_at ?? null,
  games_start: row.games_start ?? 0,
  nur_tiebreaks: row.nur_tiebreaks ?? false,
  first_server: row.first_server ?? "A",
  score_summary: row.score_summary?.text ?? null,
  share_scope: row.share_scope ?? "private",
  discipline: row.discipline ?? "singles",
  synced: true,
  players,
});

/** The account's matches that are over, with or without a backup. */
export const endedMatchIds = async (account: string): Promise<string[]> =>
  (await finalMatches(account, "id")).map((row) => row.id);

async function readMissing(account: string, ended: string[]): Promise<MatchRow[]> {
  const ids = await missingIds(ended, account);
  if (ids.length === 0) return [];
  const readRows = async () => {
    const rows = new Map<string, BackendMatch>();
    for (const block of inBloecken(ids, ID_BLOCK)) {
      for (const row of await finalMatches(account, COLUMNS, block)) rows.set(row.id, row);
    }
    return [...rows.values()];
  };
  const [rows, participants, ownName] = await Promise.all([
    readRows(),
    teilnehmerZuMatches(ids),
    eigenerAnzeigename(account),
  ]);
  // Goes by the rows and not by the ids, so a match whose row has vanished meanwhile is left out.
  return rows.map((row) =>
    matchFrom(row, account, participants.get(row.id) ?? standIns(row.tracker_side, ownName)),
  );
}

/** Gives the restored matches a backup of their own where none has appeared meanwhile. */
async function addBackups(matches: MatchRow[], account: string): Promise<void> {
  for (const block of inBloecken(matches, ID_BLOCK)) {
    const rows = block.map((match) => ({
      match_id: match.id,
      profile_id: account,
      payload: { match, events: [] },
    }));
    // A backup that is already there wins, so the empty log never replaces one with points.
    await backend.from("match_backups").upsert(rows, { onConflict: "match_id", ignoreDuplicates: true });
  }
}

/**
 * Creates those of the ended matches that have no backup from their rows in the backend: players and result without
 * the log. False when they could not be read.
 */
export async function restoreFromNormalized(account: string, ended: string[]): Promise<boolean> {
  // Null stands for a failed read. An empty list is a success with nothing to do and answers true.
  const matches = await readMissing(account, ended).catch(() => null);
  if (!matches) return false;
  // Stored first: if this throws, no backup with an empty log is written.
  await schreibeRestoreBatch(matches.map((match) => ({ match, events: [] })));
  await addBackups(matches, account);
  return true;
}
