/*
 * Checks the statistics by replaying small logs and comparing the counters. Most logs use the
 * shorthand of `shortLog`, one character for an event or a whole game, while the test of shots
 * builds its events in full so that annotations and an undo can point at them. The last two tests
 * need no log: they cover rating eligibility and the adding up of finished counters.
 */
import { describe, expect, test } from "vitest";
import {
  aggregatePlayerStats,
  computeItnEligible,
  deriveStats,
  emptyPlayerStats,
  totalUnforced,
  totalWinners,
} from "./stats";
import { shortLog, testLog, testRules } from "./test-log";
import type { MatchEventBody, PointOutcome } from "./types";

/**
 * The role assumes that P1 is serving. Once the serve has passed, `actorRole` must be overridden,
 * or the score engine refuses the event.
 */
const shot = (
  actor: "P1" | "P2",
  action: PointOutcome["action"],
  rest: Partial<PointOutcome> = {},
): PointOutcome => ({
  type: "point_outcome",
  actor,
  actorRole: actor === "P1" ? "server" : "returner",
  action,
  serveNumber: 1,
  ...rest,
});
/**
 * Targets are places in the log, and the match start takes place 0, so the first event handed to
 * `testLog` is 1. The cast is needed because the parameters do not tie the kind to its values.
 */
const note = (target: number, annotationKind: string, value: string): MatchEventBody =>
  ({ type: "annotation", targetEventId: `e${target}`, annotationKind, value }) as MatchEventBody;

describe("deriveStats", () => {
  test("serve, return and break points", () => {
    // P1 serves: 15:0, second serve 15:15, 15:30, 15:40, saved, broken.
    const { perPlayer, perSet } = deriveStats(testRules(), shortLog("1 f2 2 2 f1 2"));
    // Two of the six points follow a fault, so four first serves were in. P1 won one point on each
    // kind of serve.
    expect(perPlayer.P1).toEqual({
      ...emptyPlayerStats(),
      pointsPlayed: 6,
      pointsWon: 2,
      firstServeTotal: 6,
      firstServeIn: 4,
      firstServeWon: 1,
      secondServeWon: 1,
      servicePointsTotal: 6,
      servicePointsWon: 2,
    });
    // P2 has a break point at 15:40 and another at 30:40, and converts the second.
    expect(perPlayer.P2).toEqual({
      ...emptyPlayerStats(),
      pointsPlayed: 6,
      pointsWon: 4,
      returnPointsTotal: 6,
      returnPointsWon: 4,
      breakPoints: 2,
      breakPointsWon: 1,
    });
    expect(perSet).toEqual([{ setNo: 1, perPlayer }]);
  });

  test("break points of a deciding point and of a tiebreak", () => {
    const breakPoints = (script: string, scoring: "ad" | "no_ad") =>
      deriveStats(testRules({ scoring }), shortLog(script)).perPlayer.P2.breakPoints;
    // The score goes from 3:0 to 3:3. Without advantage the next point would give P2 the game, so
    // it is a break point; with advantage it would not.
    expect(breakPoints("1112221", "no_ad")).toBe(1);
    expect(breakPoints("1112221", "ad")).toBe(0);
    // Twelve games held to love give 6:6. In the tiebreak P2 then stands one point from the set,
    // which is still no break point.
    expect(breakPoints(`${"ab".repeat(6)}2222221`, "ad")).toBe(0);
  });

  test("counts by set, without sets in which nothing was played", () => {
    // P1 takes the first set 6:0 with 24 points and P2 the second in the same way. The third set
    // is opened but abandoned before a point, so it gets no entry.
    const { perPlayer, perSet } = deriveStats(testRules(), shortLog("aaaaaa b bbbbb x"));
    expect(perSet.map(({ setNo, perPlayer: { P1 } }) => [setNo, P1.pointsWon])).toEqual([
      [1, 24],
      [2, 0],
    ]);
    expect(perPlayer.P1.pointsPlayed).toBe(48);
    expect(deriveStats(testRules(), shortLog(""))).toMatchObject({
      perSet: [],
      perPlayer: { P1: { pointsPlayed: 0 } },
    });
  });

  test("shots, with details given later", () => {
    // The trailing numbers are places in the log. P1 serves and wins the game with points 1, 2, 3
    // and 6, losing only the double fault, so P2 serves at 12.
    const log = testLog(
      shot("P1", "winner", { wing: "forehand", stroke: "slice" }), // 1
      shot("P2", "unforced_error", { errorSubtype: "unspecified" }), // 2
      shot("P1", "winner", { wing: "backhand", stroke: "smash" }), // 3
      { type: "fault" },
      shot("P1", "double_fault", { serveNumber: 2 }), // 5
      shot("P2", "forced_error"), // 6, game
      note(1, "wing", "forehand"),
      note(1, "wing", "backhand"),
      note(2, "error_subtype", "net"),
      note(3, "error_subtype", "long"),
      note(6, "wing", "forehand"),
      shot("P1", "winner", { actorRole: "returner" }), // 12
      note(12, "stroke", "lob"),
      { type: "undo", targetEventId: "e12" },
    );
    const { P1, P2 } = deriveStats(testRules({ advancedStats: true }), log).perPlayer;

    expect(P1).toMatchObject({
      winners: 2,
      doubleFaults: 1,
      forcedErrorsInduced: 1,
      firstServeIn: 4,
      firstServeTotal: 5,
    });
    // The later annotation moves point 1 from forehand to backhand. Point 3 is a smash and is
    // missing here although it has a wing.
    expect(P1.winnersByWing).toEqual({ forehand: 0, backhand: 1, unspecified: 0 });
    // An annotation replaces only its own detail: point 1 keeps the slice from the original event.
    expect(P1.winnersByWingAndStroke.backhand).toMatchObject({ slice: 1, smash: 0 });
    expect(P1.winnersByStroke).toMatchObject({ slice: 1, smash: 1, lob: 0 });
    expect(P2).toMatchObject({ unforcedErrors: 1, forcedErrors: 1, returnPointsWon: 1 });
    // "net" from the annotation takes the place of "unspecified" and is not counted in addition to
    // it.
    expect(P2.unforcedErrorsBySubtype).toMatchObject({ net: 1, unspecified: 0 });
    expect(P2.unforcedErrorsByStrokeAndSubtype.unspecified.net).toBe(1);
    expect(P2.unforcedErrorsByWingAndSubtype.unspecified.net).toBe(1);
    // The double fault makes up the whole unforced total, as P1 made no other error.
    expect([totalWinners(P1), totalUnforced(P1)]).toEqual([2, 1]);
  });
});

test("only a rated match that was played out or given up counts for the rating", () => {
  // `undefined` stands for a match without a finish reason.
  const reasons = ["completed", "retirement", "time", "abandon", undefined] as const;
  expect(reasons.map((reason) => computeItnEligible("itn", reason))).toEqual([
    true,
    true,
    false,
    false,
    false,
  ]);
  expect(computeItnEligible("fun", "completed")).toBe(false);
});

test("the counters of several matches add up, also where an older one lacks some", () => {
  const one = { ...emptyPlayerStats(), aces: 2, winnersByWing: { forehand: 1, backhand: 0, unspecified: 0 } };
  // Drops a whole group of counters, so the sum has to fill the gap with zeros.
  const { winnersByWing, ...older } = { ...one, aces: 3 };
  const sum = aggregatePlayerStats([one, older as typeof one]);
  expect(sum).toMatchObject({ aces: 5, winnersByWing: { forehand: 1 } });
  // Adding must not write into the records it was given.
  expect(one.aces).toBe(2);
  expect(aggregatePlayerStats([])).toBeNull();
});
