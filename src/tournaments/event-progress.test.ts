import { describe, expect, test } from "vitest";
import type { TournamentRoundCode } from "@/store/types";
import {
  eventFinished,
  eventPointsSoFar,
  koProgress,
  koRounds,
  rrState,
  tournamentFinished,
} from "./event-progress";
import type { TournamentEvent } from "./tournament";

/** "R16+ QF-": won the round of 16, lost the quarter-final. */
const results = (text: string): TournamentEvent["results"] =>
  text
    .split(" ")
    .filter(Boolean)
    .map((result) => ({ round: result.slice(0, -1) as TournamentRoundCode, won: result.endsWith("+") }));

const event = (played: string, fields: Partial<TournamentEvent> = {}): TournamentEvent => ({
  id: "e",
  label: "Singles C",
  discipline: "singles",
  format: "knockout",
  rating_system: "glta",
  glta_division: "c",
  results: results(played),
  ...fields,
});

const group = (played: string, fields: Partial<TournamentEvent> = {}) =>
  event(played, { format: "round_robin", ...fields });

test.each([
  [64, 5],
  [33, 5],
  [32, 5],
  [17, 5],
  [16, 4],
  [9, 4],
  [5, 3],
  [3, 2],
  [2, 1],
  [1, 1],
  [Number.NaN, 1],
])("a draw of %i has %i rounds up to the final", (size, count) => {
  expect(koRounds(size)).toHaveLength(count);
  expect(koRounds(size).at(-1)).toBe("F");
});

test.each([
  ["", {}, { nextRound: "R32", lostIn: null, champion: false }],
  ["R16+", { draw_size: 16 }, { nextRound: "QF", lostIn: null, champion: false }],
  ["R32+", { draw_size: 16 }, { nextRound: "R16", lostIn: null, champion: false }],
  [
    "R16+ QF- SF+",
    { draw_size: 16 },
    { wins: ["R16", "SF"], nextRound: null, lostIn: "QF", champion: false },
  ],
  ["SF+ F+", { draw_size: 4 }, { nextRound: null, lostIn: null, champion: true }],
] as const)("after %j in a knock-out", (played, fields, progress) =>
  expect(koProgress(event(played, fields))).toMatchObject(progress),
);

describe("GLTA points", () => {
  test.each([
    ["nothing played", event(""), 0],
    ["one win is worth a loss in the next round", event("R32+"), 100],
    ["champion", event("R32+ R16+ QF+ SF+ F+"), 1000],
    ["first-round loss", event("R32-"), 0],
    ["with the consolation won", event("R32-", { has_consolation: true, consolation: "won" }), 100],
    [
      "consolation after a win does not count",
      event("R32+ R16-", { has_consolation: true, consolation: "won" }),
      100,
    ],
    ["first-round loss in a draw of 64", event("R32-", { draw_size: 64, glta_division: "b" }), 1000],
    ["group with the winner by table", group("RR1+ RR2+ RR3-", { rr_winner: true }), 400],
    ["group won outright", group("RR1+ RR2+ RR3+"), 500],
    ["group and a lost final", group("RR1+ RR2+ RR3- SF+ F-", { rr_has_finals: true }), 400],
    ["group and the final won", group("RR1+ RR2+ RR3- SF+ F+", { rr_has_finals: true }), 600],
    ["no division", event("R32+", { glta_division: null }), 0],
    ["another rating system", event("R32+", { rating_system: "itn" }), 0],
  ])("%s: %o", (_, played, points) => expect(eventPointsSoFar(played)).toBe(points));
});

test("the group's winner is known when all or none of the matches were won", () => {
  expect(rrState(group("RR1- RR2- RR3-")).groupWinner).toBe(false);
  expect(rrState(group("RR1+ RR2- RR3-")).groupWinner).toBeNull();
  expect(rrState(group("", { group_size: 1 }))).toMatchObject({ total: 0, groupDone: true });
  expect(rrState(group("", { group_size: 3 })).elimRounds).toBe(1);
});

test.each([
  [event("R32+"), false],
  [event("R32-"), true],
  [event("R32-", { has_consolation: true, consolation: "playing" }), false],
  [event("R32-", { has_consolation: true, consolation: "none" }), true],
  [event("F+", { draw_size: 2 }), true],
  [group("RR1+ RR2+"), false],
  [group("RR1+ RR2- RR3-"), false],
  [group("RR1+ RR2- RR3-", { rr_winner: false }), true],
  [group("RR1+ RR2+", { group_size: 3, rr_has_finals: true }), false],
  [group("RR1+ RR2+", { group_size: 3, rr_has_finals: true, rr_finals_out: true }), true],
  [group("RR1+ RR2+ RR3+ SF-", { rr_has_finals: true }), true],
  [group("RR1+ RR2+ RR3+ SF+", { rr_has_finals: true }), false],
])("%o is finished: %s", (played, finished) => {
  expect(eventFinished(played)).toBe(finished);
  expect(tournamentFinished({ events: [event("R32-"), played] })).toBe(finished);
});

test("a tournament without events is never finished", () => {
  expect(tournamentFinished({ events: [] })).toBe(false);
});
