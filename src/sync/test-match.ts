/*
 * Gives the sync tests fresh addresses, the input for a match, and functions that record points in
 * it or finish it through one phone's app.
 */
import type { MatchEventBody, ScoreState } from "@/engine/types";
import { newId } from "@/platform/ids";
import type { NewMatchInput } from "@/store/match-service";
import type { MatchRow, MatchRules } from "@/store/types";
import type { Phone } from "./test-phone";

// For tests: what people do with a match on a phone.

let people = 0;

/** The address of somebody new. */
export const someone = (): string => `somebody${people++}@example.org`;

export const RULES: MatchRules = {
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
  advanced_stats: true,
  first_server: "A",
};

/**
 * The given fields are spread last, so a test can replace any default. The players get new ids
 * with each call.
 */
export const matchInput = (account: string | null, fields: Partial<NewMatchInput> = {}): NewMatchInput => ({
  config: RULES,
  trackerProfileId: account,
  trackerSide: "A",
  players: [
    { side: "A", player_id: newId(), display_name: "Anna", is_guest: false },
    { side: "B", player_id: newId(), display_name: "Berta", is_guest: true },
  ],
  ...fields,
});

/**
 * Built from the score at that moment, so the point goes to whoever serves then.
 */
export const ace = ({ server, serveNumber }: ScoreState): MatchEventBody => ({
  type: "point_outcome",
  actor: server,
  actorRole: "server",
  action: "ace",
  serveNumber,
});

/**
 * Waits for each point before the next, because an ace needs the score that the one before it
 * left.
 */
export async function play({ app }: Phone, match: MatchRow, points: number): Promise<void> {
  for (let n = 0; n < points; n++) await app.appendValidated(match, ace);
}

/**
 * Changes the row without adding an event, and clears synced so that the row counts as unsent.
 */
export const end = ({ app }: Phone, { id }: MatchRow) =>
  app.updateMatch(id, (stored) => ({
    ...stored,
    status: "finished",
    winner_side: "A",
    score_summary: "6:0 6:0",
    finished_at: new Date().toISOString(),
    synced: false,
  }));
