/*
 * Checks the engine's rules made from a match row: first the whole result for an ordinary match,
 * then, row by row, what a changed field alters in it.
 */
import { expect, test } from "vitest";
import type { EngineConfig } from "@/engine/types";
import { aMatch } from "./match-builder";
import { configFromRow } from "./match-config";
import type { MatchRow } from "./types";

/**
 * The two values differ, so that a mix-up of the sides would show.
 */
const first_servers = { A: 1, B: 0 };

test("an ordinary match", () => {
  expect(configFromRow(aMatch())).toStrictEqual({
    matchType: "fun",
    bestOf: 3,
    gamesPerSet: 6,
    tiebreakAt: 6,
    tiebreakTo: 7,
    scoring: "ad",
    finalSet: { kind: "tiebreak" },
    timeMode: null,
    advancedStats: false,
    firstServer: "P1",
  });
});

// The second object holds just the differences from the ordinary match. With toStrictEqual a key
// set to undefined counts as one, so an empty object also says that gamesStart, setsAsTiebreaks
// and doubles are absent, not merely undefined.
test.each<[Partial<MatchRow>, Partial<EngineConfig>]>([
  [{ tiebreak_at: 5 }, { tiebreakAt: 5 }],
  [{ final_set_mode: "no_tiebreak" }, { finalSet: { kind: "advantage" } }],
  [{ final_set_mode: "match_tiebreak" }, { finalSet: { kind: "match_tiebreak", to: 10 } }],
  [
    { final_set_mode: "match_tiebreak", match_tiebreak_points: 7 },
    { finalSet: { kind: "match_tiebreak", to: 7 } },
  ],
  [{ whistle_mode: true }, { timeMode: { endRule: "freeze" } }],
  [{ first_server: "B" }, { firstServer: "P2" }],
  [
    { games_start: 0, nur_tiebreaks: false },
    { gamesStart: 0, setsAsTiebreaks: false },
  ],
  [{ games_start: null, nur_tiebreaks: null }, {}],
  [{ discipline: "doubles", first_servers }, { doubles: { firstServers: { P1: 1, P2: 0 } } }],
  [{ discipline: "doubles" }, {}],
  [{ first_servers }, {}],
])("%j", (fields, changes) => {
  expect(configFromRow(aMatch(fields))).toStrictEqual({ ...configFromRow(aMatch()), ...changes });
});
