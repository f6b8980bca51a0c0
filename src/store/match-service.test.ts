import { beforeEach, describe, expect, test, vi } from "vitest";
import { standAusLog } from "@/engine/score-log";
import type { MatchEventBody } from "@/engine/types";
import { getDb } from "./database";
import { appendEventRow, getEvents } from "./events";
import { aMatch, anEvent, aPlayer } from "./match-builder";
import { configFromRow } from "./match-config";
import {
  appendAufStand,
  appendValidated,
  computeState,
  createMatch,
  createQuickMatch,
  type NewMatchInput,
} from "./match-service";
import { getMatch, listMatches } from "./matches";
import { getPerson, upsertPerson } from "./people";
import type { MatchRow } from "./types";

const POINT: MatchEventBody = { type: "point_won", winner: "P2", serveNumber: 1 };

const { match_kind, best_of, games_per_set, tiebreak_at, tiebreak_points, final_set_mode, ...more } = aMatch();
const { match_tiebreak_points, scoring_mode, whistle_mode, whistle_countdown_min, first_server } = more;

const input = (fields: Partial<NewMatchInput> = {}): NewMatchInput => ({
  config: {
    match_kind: "itn",
    best_of,
    games_per_set,
    tiebreak_at,
    tiebreak_points,
    final_set_mode,
    match_tiebreak_points,
    scoring_mode,
    whistle_mode,
    whistle_countdown_min,
    first_server,
    advanced_stats: true,
  },
  trackerProfileId: null,
  trackerSide: "A",
  players: [aPlayer("A", "Anna"), aPlayer("B", "Berta")],
  ...fields,
});

beforeEach(async () => {
  const db = await getDb();
  for (const table of ["matches", "events", "people"]) await db.run(`DELETE FROM ${table}`);
});
