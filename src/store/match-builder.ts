import type { MatchPlayerRow, MatchRow, Side, StoredEventRow } from "./types";

// For tests: records in which only what a case is about has to be named.

export const aPlayer = (side: Side, name: string): MatchPlayerRow => ({
  side,
  player_id: `player-${name}`,
  display_name: name,
  is_guest: true,
});

export const aMatch = (fields: Partial<MatchRow> = {}): MatchRow => ({
  id: "match",
  tracker_profile_id: null,
  status: "live",
  tracker_side: "A",
  winner_side: null,
  score_summary: null,
  share_scope: "private",
  started_at: "2025-05-03T08:00:00.000Z",
  finished_at: null,
  created_at: "2025-05-03T08:00:00.000Z",
  synced: false,
  players: [aPlayer("A", "Anna"), aPlayer("B", "Berta")],
  match_kind: "fun",
  best_of: 3,
  games_per_set: 6,
  tiebreak_at: null,
  tiebreak_points: 7,
  final_set_mode: "tiebreak",
  match_tiebreak_points: null,
  scoring_mode: "ad",
  whistle_mode: false,
  whistle_countdown_min: null,
  advanced_stats: false,
  first_server: "A",
  ...fields,
});

/** The event at one place of a match's log: the start at 0, then points for the first side. */
export function anEvent(matchId: string, seq: number, fields: Partial<StoredEventRow> = {}): StoredEventRow {
  const id = fields.id ?? `${matchId}-${seq}`;
  const common = { id, matchId, seq, tOffsetMs: seq * 1000, schemaVersion: 1 } as const;
  return {
    id,
    match_id: matchId,
    seq,
    event:
      seq === 0
        ? { ...common, type: "match_start" }
        : { ...common, type: "point_won", winner: "P1", serveNumber: 1 },
    occurred_at: "2025-05-03T08:00:00.000Z",
    synced: false,
    ...fields,
  };
}
