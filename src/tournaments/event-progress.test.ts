/*
 * Checks how rounds, next match, points and the end of an event follow from its results. The
 * events are built from short texts in which "+" is a win and "-" a loss, on top of the builder's
 * defaults: a knock-out in GLTA division "c" without a draw size, which therefore counts as 32.
 * Each table row names only the fields that its case depends on.
 */
import { describe, expect, test } from "vitest";
import { aGroup, aKnockout } from "./event-builder";
import {
  eventFinished,
  eventPointsSoFar,
  koProgress,
  koRounds,
  rrState,
  tournamentFinished,
} from "./event-progress";

// Sizes between two powers of two get the rounds of the larger one, so 9 has four like 16, and
// nothing goes beyond five. NaN fails every comparison: `findIndex` gives -1, and `slice(-1)`
// leaves just the final.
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

// A result from a round outside the draw is ignored, as R32 is in a draw of 16. A loss rules out a
// next round even if a later win is recorded.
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
  expect(koProgress(aKnockout(played, fields))).toMatchObject(progress),
);

describe("GLTA points", () => {
  // The base here is 100, and a group counts its wins plus 2 for the winner or 1 for the finalist.
  // A won semi-final and a lost final after two group wins give 100 × (2 + 1 + 1) = 400.
  test.each([
    ["nothing played", aKnockout(""), 0],
    ["one win is worth a loss in the next round", aKnockout("R32+"), 100],
    ["champion", aKnockout("R32+ R16+ QF+ SF+ F+"), 1000],
    ["first-round loss", aKnockout("R32-"), 0],
    ["with the consolation won", aKnockout("R32-", { has_consolation: true, consolation: "won" }), 100],
    [
      "consolation after a win does not count",
      aKnockout("R32+ R16-", { has_consolation: true, consolation: "won" }),
      100,
    ],
    ["first-round loss in a draw of 64", aKnockout("R32-", { draw_size: 64, glta_division: "b" }), 1000],
    ["group with the winner by table", aGroup("RR1+ RR2+ RR3-", { rr_winner: true }), 400],
    ["group won outright", aGroup("RR1+ RR2+ RR3+"), 500],
    ["group and a lost final", aGroup("RR1+ RR2+ RR3- SF+ F-", { rr_has_finals: true }), 400],
    ["group and the final won", aGroup("RR1+ RR2+ RR3- SF+ F+", { rr_has_finals: true }), 600],
    ["no division", aKnockout("R32+", { glta_division: null }), 0],
    ["another rating system", aKnockout("R32+", { rating_system: "itn" }), 0],
  ])("%s: %o", (_, played, points) => expect(eventPointsSoFar(played)).toBe(points));
});

test("the group's winner is known when all or none of the matches were won", () => {
  expect(rrState(aGroup("RR1- RR2- RR3-")).groupWinner).toBe(false);
  expect(rrState(aGroup("RR1+ RR2- RR3-")).groupWinner).toBeNull();
  // A group of one has no matches, so it is done without any result.
  expect(rrState(aGroup("", { group_size: 1 }))).toMatchObject({ total: 0, groupDone: true });
  expect(rrState(aGroup("", { group_size: 3 })).elimRounds).toBe(1);
});

// A mixed group result stays open until `rr_winner` is answered, and "no" is an answer too. With
// finals, a complete group ends only by `rr_finals_out`, a lost semi-final or a played final.
test.each([
  [aKnockout("R32+"), false],
  [aKnockout("R32-"), true],
  [aKnockout("R32-", { has_consolation: true, consolation: "playing" }), false],
  [aKnockout("R32-", { has_consolation: true, consolation: "none" }), true],
  [aKnockout("F+", { draw_size: 2 }), true],
  [aGroup("RR1+ RR2+"), false],
  [aGroup("RR1+ RR2- RR3-"), false],
  [aGroup("RR1+ RR2- RR3-", { rr_winner: false }), true],
  [aGroup("RR1+ RR2+", { group_size: 3, rr_has_finals: true }), false],
  [aGroup("RR1+ RR2+", { group_size: 3, rr_has_finals: true, rr_finals_out: true }), true],
  [aGroup("RR1+ RR2+ RR3+ SF-", { rr_has_finals: true }), true],
  [aGroup("RR1+ RR2+ RR3+ SF+", { rr_has_finals: true }), false],
])("%o is finished: %s", (played, finished) => {
  expect(eventFinished(played)).toBe(finished);
  // The added first-round loss is already finished, so the tournament's answer depends on the
  // event under test alone.
  expect(tournamentFinished({ events: [aKnockout("R32-"), played] })).toBe(finished);
});

test("a tournament without events is never finished", () => {
  // `every` is true for an empty list, so the length has to be checked separately.
  expect(tournamentFinished({ events: [] })).toBe(false);
});
