/*
 * Replays short scripted logs through `buildVerlauf` and checks the score, the shot and the lead
 * in games that each point ends up with, then checks the momentum values that are worked out from
 * the points. In the scripts a letter is a whole game for side a or b, and a digit is a single
 * point for side 1 or 2. The timeline comes back newest first, so index 0 is the last point played
 * and `at(-1)` the first.
 */
import { describe, expect, test } from "vitest";
import { shortLog, testLog, testRules } from "@/engine/test-log";
import type { EngineConfig, MatchEvent, MatchEventBody, PointOutcome } from "@/engine/types";
import { momentumAusPunkten, momentumAusVerlauf } from "./momentum";
import { buildVerlauf } from "./timeline";

const courseOf = (events: MatchEvent[], rules: Partial<EngineConfig> = {}) =>
  buildVerlauf(
    testRules(rules),
    events.map((event) => ({ event })),
  );

describe("the point that ends", () => {
  // Twelve games won in turn lead to 6:6, so the digits that follow are points of the tiebreak:
  // 5:0, then 5:5, then 7:5.
  const SIX_ALL = "abababababab";
  const MATCH_TB: Partial<EngineConfig> = { finalSet: { kind: "match_tiebreak", to: 7 } };

  test.each<[string, string, Partial<EngineConfig>, object]>([
    [
      "a game",
      "a",
      {},
      { setNo: 1, gameNo: 1, gameWon: true, gamesAfter: "1:0", score: "0:0", tiebreak: false },
    ],
    ["a set", "aaaaaa", {}, { setNo: 1, gameNo: 6, gameWon: true, gamesAfter: "6:0", score: "0:0" }],
    [
      "a tiebreak",
      `${SIX_ALL}11111 22222 11`,
      {},
      { setNo: 1, gameNo: 13, gameWon: true, gamesAfter: "7:6", score: "7:5", tiebreak: true },
    ],
    [
      "a match tiebreak",
      "aaaaaa bbbbbb 22 1111111",
      MATCH_TB,
      { setNo: 3, gameNo: 1, gameWon: true, gamesAfter: "7:2", score: "7:2", tiebreak: true },
    ],
    ["nothing", "a12", {}, { gameNo: 2, gameWon: false, gamesAfter: "1:0", score: "15:15" }],
  ])("%s", (_, script, rules, expected) =>
    expect(courseOf(shortLog(script), rules).timeline[0]).toMatchObject(expected),
  );
});

describe("shots", () => {
  const outcome = (fields: Partial<PointOutcome>): MatchEventBody => ({
    type: "point_outcome",
    actor: "P1",
    actorRole: "server",
    action: "winner",
    serveNumber: 1,
    ...fields,
  });
  // The notes aim at the event "e1", the first one in the log, which is the point that `first`
  // reads back.
  const note = (body: object) => ({ type: "annotation", targetEventId: "e1", ...body }) as MatchEventBody;
  const first = (...bodies: MatchEventBody[]) =>
    courseOf(testLog(...bodies), { advancedStats: true }).timeline.at(-1);

  test("an error is the other side's point", () => {
    const error = outcome({ action: "forced_error", errorSubtype: "net", wing: "forehand" });
    expect(first(error)).toMatchObject({ winner: "P2", actor: "P1", subtype: "net", editable: true });
    // A forced error returns before stroke and wing are set, so the recorded forehand must not
    // even leave a key behind.
    expect(first(error)).not.toHaveProperty("wing");
    expect(first(outcome({ action: "ace" }))).toMatchObject({ winner: "P1", editable: false });
  });

  test("the last note about a shot counts", () => {
    const notes = [
      note({ annotationKind: "wing", value: "forehand" }),
      note({ annotationKind: "wing", value: "backhand" }),
      note({ annotationKind: "actor_player", value: 1 }),
    ];
    // Two wing notes compete here and the later one wins, while the note about the player adds to
    // them without displacing either.
    expect(first(outcome({}), ...notes)).toMatchObject({ wing: "backhand", person: 1 });
  });

  test("a shot that turns out to be a smash has no wing", () => {
    const smash = first(outcome({ wing: "forehand" }), note({ annotationKind: "stroke", value: "smash" }));
    // The forehand was recorded with the point itself. The later stroke note has to remove it, not
    // just add the smash.
    expect(smash?.stroke).toBe("smash");
    expect(smash?.wing).toBeUndefined();
  });
});

test("the lead in games counts a match tiebreak as one", () => {
  const { momentum } = courseOf(shortLog("aaaaaa bbbbb"));
  // Six games of four points make 24, so index 23 is the point that brings the lead to 6. Five
  // games for the other side then cut it to 1, while the maximum stays 6.
  expect([momentum.values.at(23), momentum.values.at(-1), momentum.maxAbs]).toEqual([6, 1, 6]);
  // One point decides no game, so the lead is 0, yet `maxAbs` is 1 and not 0.
  expect(courseOf(shortLog("1")).momentum).toEqual({ values: [0], maxAbs: 1 });
});

describe("momentum", () => {
  const points = (script: string) =>
    [...script].map((winner) => ({ winner: winner === "1" ? ("P1" as const) : ("P2" as const), setNo: 1 }));

  // Points won less points lost in the window are divided by 12 even when fewer were played, so
  // one point gives 1/12. After twelve for P1 and six for P2 the window holds six of each, which
  // gives 0.
  test.each([
    ["1", 1 / 12],
    ["1".repeat(12), 1],
    ["1".repeat(12) + "2".repeat(6), 0],
    ["2".repeat(30), -1],
  ])("after %s", (script, value) =>
    expect(momentumAusPunkten(points(script)).werte.at(-1)).toBeCloseTo(value),
  );

  // Zero, a negative number and NaN fall back to 12, and a fraction is cut to whole points.
  test.each([
    [0, 12],
    [-3, 12],
    [Number.NaN, 12],
    [5.7, 5],
  ])("looks back %d points as %i", (given, fenster) =>
    expect(momentumAusPunkten([], given).fenster).toBe(fenster),
  );

  test("a timeline is read from its first point, with a border where a set begins", () => {
    const { timeline } = courseOf(shortLog("aaaaaa 2"));
    // The set border is the index of the new set's first point. At index 24 the last twelve points
    // are eleven for P1 and one for P2, so 10/12.
    expect(momentumAusVerlauf(timeline)).toMatchObject({
      satzGrenzen: [24],
      werte: { 0: 1 / 12, 24: 10 / 12 },
    });
  });
});
