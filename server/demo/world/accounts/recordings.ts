/*
 * Builds complete recordings from a given outcome and turns them into statistics and table rows.
 * record first writes the match row, then derives the engine's config from that row, has PointLog
 * play out the sets, and stamps the events with real times. snapshotOf derives its config from the
 * same row, so the statistics are counted under the rules the points were played by. In score
 * texts, a set with a two-digit number gets brackets, so 10:7 becomes [10:7] and 6:4 stays as it
 * is.
 */
import { deriveStats } from "@/engine/stats";
import type { MatchFormat } from "@/federation/match-format";
import { configFromRow } from "@/store/match-config";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import type { MatchBinding, MatchPlayerRow, MatchRow, MatchRules, Side, StoredEventRow } from "@/store/types";
import { mapEvents } from "@/sync/point-events";
import { type Outcome, resultText } from "../match-play";
import type { Random } from "../random";
import { PointLog } from "./point-log";

/**
 * The row and its events belong together: `events` is empty for a typed result and otherwise
 * ordered by `seq`.
 */
export interface Recording {
  match: MatchRow;
  events: StoredEventRow[];
}

/**
 * `outcome` describes the whole match even when `stoppedBy` is set; record does the cutting.
 */
export interface MatchToRecord {
  account: string;
  players: MatchPlayerRow[];
  trackerSide: Side | null;
  startedAt: string;
  mode: MatchFormat;
  outcome: Outcome;
  kind: "itn" | "fun";
  binding?: MatchBinding;
  /** The result alone was typed in. */
  isTyped?: boolean;
  /** Stopped after the first set: its loser gave up, or nobody won. */
  stoppedBy?: "retirement" | "abandon";
  /**
   * Applied after all other columns, so it can replace any of them.
   */
  more?: Partial<MatchRow>;
}

/**
 * Starting values for each match; the mode is spread over them and wins where both name a column.
 */
const RULES: Pick<MatchRules, "tiebreak_points" | "whistle_mode" | "whistle_countdown_min" | "first_server"> =
  {
    tiebreak_points: 7,
    whistle_mode: false,
    whistle_countdown_min: null,
    first_server: "A",
  };

const MINUTE_MS = 60_000;

/** Phones put a match tiebreak in brackets; the federation does not. */
const recordedText = (outcome: Outcome): string =>
  resultText(outcome).replace(/\d{2}:\d+|\d+:\d{2}/g, "[$&]");

/** A match as the phone of its recorder has stored it. */
export function record(random: Random, given: MatchToRecord): Recording {
  const { outcome, startedAt, isTyped = false } = given;
  // Point-by-point matches need a start that Date.parse can read. With NaN here, toISOString would
  // throw at the first event.
  const started = Date.parse(startedAt);
  // Later spreads win: RULES, then the mode, the binding, and finally `more`. More than two
  // players make a doubles, which also needs to know who serves first on each side. `finished_at`
  // equals the start for now; only a match with events gets a later one below.
  const match: MatchRow = {
    id: random.uuid(),
    tracker_profile_id: given.account,
    tracker_side: given.trackerSide,
    status: "finished",
    winner_side: outcome.winner === 0 ? "A" : "B",
    score_summary: recordedText(outcome),
    share_scope: "private",
    started_at: startedAt,
    finished_at: startedAt,
    played_on: startedAt.slice(0, 10),
    created_at: startedAt,
    synced: true,
    players: given.players,
    discipline: given.players.length > 2 ? "doubles" : "singles",
    ...(given.players.length > 2 && { first_servers: { A: 0, B: 0 } }),
    ...RULES,
    ...given.mode,
    match_kind: given.kind,
    advanced_stats: !isTyped,
    ...given.binding,
    ...given.more,
  };
  if (isTyped) return { match, events: [] };
  // Has to wait until the row is complete, because the config is read from the merged columns.
  const log = new PointLog(random, configFromRow(match), match.id);
  log.playSets(given.stoppedBy ? outcome.sets.slice(0, 1) : outcome.sets);
  // Overwrites status, winner and score, which so far describe the whole match. If side A won 4:6
  // 6:3 6:2, stopping by retirement leaves just 4:6, and B is the winner.
  if (given.stoppedBy) Object.assign(match, log.stop(given.stoppedBy));
  const events = log.events.map((event) => ({
    id: event.id,
    match_id: match.id,
    seq: event.seq,
    event,
    occurred_at: new Date(started + event.tOffsetMs).toISOString(),
    synced: true,
  }));
  // One minute after the last event: if that came 90 minutes into the match, the match ends after
  // 91. The row is copied to take the new time.
  const finished_at = new Date(Date.parse(events.at(-1)?.occurred_at ?? startedAt) + MINUTE_MS).toISOString();
  return { match: { ...match, finished_at }, events };
}

const sideName = ({ players }: MatchRow, side: Side): string =>
  players
    .filter((player) => player.side === side)
    .map((player) => player.display_name)
    .join(" / ");

/** The statistics that a published recording carries, seen from side "A". */
export function snapshotOf({ match, events }: Recording): StatsSnapshot {
  const log = events.map(({ event }) => event);
  // P1 is side "A" and P2 side "B", the same pairing that PointLog uses for winners. A typed match
  // passes an empty log.
  const { perPlayer, perSet } = deriveStats(configFromRow(match), log);
  return {
    v: 1,
    advanced: match.advanced_stats,
    nameA: sideName(match, "A"),
    nameB: sideName(match, "B"),
    a: perPlayer.P1,
    b: perPlayer.P2,
    perSet,
    ...(match.final_set_mode === "match_tiebreak" && { finalTiebreakSetNo: match.best_of }),
  };
}

/** What the backend holds of recorded matches: whole backups, and rows that it can look into. */
export function recordingTables(recordings: readonly Recording[]) {
  // Only guests get player rows here, since profileTables already supplies those of the accounts.
  // The cast widens `profile_id` beyond plain null, so that these rows have the same type as rows
  // with an owner.
  const guests = recordings.flatMap(({ match }) =>
    match.players
      .filter(({ is_guest }) => is_guest)
      .map(({ player_id, display_name }) => ({
        id: player_id,
        display_name,
        created_by: match.tracker_profile_id,
        claim_status: "unclaimed",
        profile_id: null as string | null,
      })),
  );
  // The backup keeps the recording whole, while the other tables hold parts of it under the same
  // match id. A typed match has a backup and a row, but adds nothing to `point_events`.
  return {
    players: guests,
    match_backups: recordings.map((recording) => ({
      match_id: recording.match.id,
      profile_id: recording.match.tracker_profile_id,
      payload: recording,
      updated_at: recording.match.finished_at,
    })),
    matches: recordings.map(({ match }) => matchColumns(match)),
    match_players: recordings.flatMap(({ match }) =>
      match.players.map(({ player_id, side }) => ({ match_id: match.id, player_id, side })),
    ),
    point_events: recordings.flatMap(({ match, events }) => mapEvents(match, events)),
  };
}

/**
 * A status without an entry, such as "finished", is written as "completed".
 */
const END_REASONS: Partial<Record<MatchRow["status"], string>> = { retired: "retired", aborted: "abandoned" };

/**
 * Columns are picked by name, so extras such as the ratings given through `more` stay in the
 * backup alone. The score text is wrapped in an object here, unlike in the match row.
 */
const matchColumns = (match: MatchRow) => ({
  id: match.id,
  tracker_profile_id: match.tracker_profile_id,
  status: match.status,
  match_kind: match.match_kind,
  best_of: match.best_of,
  games_per_set: match.games_per_set,
  tiebreak_at: match.tiebreak_at,
  tiebreak_points: match.tiebreak_points,
  match_tiebreak_points: match.match_tiebreak_points,
  final_set_mode: match.final_set_mode,
  scoring_mode: match.scoring_mode,
  advanced_stats: match.advanced_stats,
  first_server: match.first_server,
  discipline: match.discipline,
  tracker_side: match.tracker_side,
  winner_side: match.winner_side,
  score_summary: { text: match.score_summary },
  started_at: match.started_at,
  finished_at: match.finished_at,
  created_at: match.created_at,
  end_reason: END_REASONS[match.status] ?? "completed",
});
