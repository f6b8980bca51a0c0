/*
 * Checks the figures behind the statistics views: the comparison of two sides, the order and parts
 * of the shot rows, and the coverage of the shot map. Each test starts from empty counters and
 * sets just the ones it needs, so the expected numbers can be worked out from the test itself.
 */
import { expect, test } from "vitest";
import { emptyPlayerStats } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import { translate } from "@/i18n/translate";
import { comparisonRows } from "./comparison";
import { shotMap, shotRows } from "./shots";

/**
 * A given counter replaces the empty one whole, nested records included, which is why the tests
 * below spread the empty record into those they fill in part.
 */
const player = (counted: Partial<PlayerStatCounters>): PlayerStatCounters => ({
  ...emptyPlayerStats(),
  ...counted,
});

/**
 * Rows are looked up by their German label, so two rows with the same translation would overwrite
 * each other here.
 */
const compared = (a: PlayerStatCounters, b: PlayerStatCounters, advanced = false) =>
  Object.fromEntries(
    comparisonRows(a, b, advanced, "de").map((row) => [translate("de", row.label), [row.a, row.b]]),
  );

test("figures stand side by side, with the length of their bars", () => {
  const rows = compared(
    player({
      pointsWon: 31,
      firstServeIn: 30,
      firstServeTotal: 50,
      servicePointsTotal: 50,
      secondServeWon: 11,
      returnPointsWon: 12,
      returnPointsTotal: 40,
    }),
    player({
      pointsWon: 19,
      firstServeIn: 16,
      firstServeTotal: 40,
      returnPointsWon: 9,
      returnPointsTotal: 50,
    }),
  );
  // The share is taken of both sides' points: 31 of 31 + 19 is 62 %.
  expect(rows.Punkteanteil?.[0]).toEqual({ value: 31, text: "62\u00a0% · 31/50" });
  expect(rows["1. Aufschlag"]).toEqual([
    { value: 60, text: "60\u00a0%" },
    { value: 40, text: "40\u00a0%" },
  ]);
  // No total of second serves is given: 50 service points less 30 first serves in leave 20, and 11
  // of those are 55 %.
  expect(rows["2. Aufschlag gewonnen"]?.[0]).toEqual({ value: 55, text: "55\u00a0% · 11/20" });
  // These bars follow the points won, 12 and 9, and not the share of 40 and 50 return points.
  expect(rows.Returnpunkte?.map(({ value }) => value)).toEqual([12, 9]);
  // Winners belong to the advanced figures, which are off by default in this helper.
  expect(Object.keys(rows)).not.toContain("Winner");
});

test("a match without points compares nothing with nothing", () => {
  for (const sides of Object.values(compared(player({}), player({}), true))) {
    expect(sides.every(({ value, text }) => value === 0 && /^(0|0\u00a0%( · 0\/0)?)$/.test(text))).toBe(true);
  }
});

test("smashes join the wings, after those that are known", () => {
  // Both splits add up to the 10 errors: 5 + 2 by wing with the 3 smashes, and 5 + 3 + 2 by
  // stroke.
  const stats = player({
    unforcedErrors: 10,
    unforcedErrorsByWing: { forehand: 5, backhand: 0, unspecified: 2 },
    unforcedErrorsByStroke: {
      ...emptyPlayerStats().unforcedErrorsByStroke,
      topspin: 5,
      smash: 3,
      unspecified: 2,
    },
  });
  const order = (view: "wing" | "stroke") =>
    shotRows("ue", view, stats).map(({ key, count }) => [key, count]);
  // Smash and unspecified both rank behind the known wings, and between the two the higher count
  // decides, 3 before 2.
  expect(order("wing")).toEqual([
    ["forehand", 5],
    ["smash", 3],
    ["unspecified", 2],
  ]);
  expect(order("stroke")).toEqual([
    ["topspin", 5],
    ["smash", 3],
    ["unspecified", 2],
  ]);
});

test("a smash has no wing to be split by", () => {
  const none = emptyPlayerStats();
  const stats = player({
    winners: 5,
    winnersByStroke: { ...none.winnersByStroke, volley: 2, smash: 3 },
    winnersByWingAndStroke: {
      ...none.winnersByWingAndStroke,
      backhand: { ...none.winnersByWingAndStroke.backhand, volley: 2 },
    },
  });
  expect(
    shotRows("winner", "stroke", stats).map(({ key, parts }) => [key, parts.map((part) => part.key)]),
  ).toEqual([
    ["smash", []],
    ["volley", ["backhand"]],
  ]);
});

test("the shot map tells how many strokes it knows", () => {
  const none = emptyPlayerStats();
  const onlyWings = player({
    winnersByWing: { forehand: 4, backhand: 0, unspecified: 0 },
    winnersByStroke: { ...none.winnersByStroke, unspecified: 4 },
  });
  expect(shotMap(onlyWings)).toMatchObject({
    wings: [{ key: "forehand", winners: 4 }],
    strokes: [],
    coverage: 0,
  });
  // Known are 1 slice and 2 lobs, unknown 2 winners and 1 error, so 3 of 6 shots give 50. The lob
  // leads because errors count towards frequency just as winners do.
  const half = player({
    winnersByStroke: { ...none.winnersByStroke, slice: 1, unspecified: 2 },
    unforcedErrorsByStroke: { ...none.unforcedErrorsByStroke, lob: 2, unspecified: 1 },
  });
  expect(shotMap(half)).toMatchObject({ strokes: [{ key: "lob" }, { key: "slice" }], coverage: 50 });
});
