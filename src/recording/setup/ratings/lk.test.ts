import { expect, test } from "vitest";
import { DEFAULT_CFG, presetPatch, type SetupConfig } from "@/recording/setup/format/setup-config";
import { fmtLk, fmtLkDelta, lkDoublesProjection, lkHurdle, lkPoints, lkProjection, lkWeight } from "./lk";

test.each([
  [-9, 10],
  [-4, 10],
  [-2, 20],
  [0, 50],
  [4, 110],
  [6, 125],
  [9, 125],
])("a difference of %i gives %i points", (difference, points) => {
  expect(lkPoints(difference)).toBeCloseTo(points);
  expect(lkPoints(difference + 1e-9)).toBeCloseTo(points);
});

test("the hurdle grows towards the top without a jump", () => {
  expect(lkHurdle(1.5)).toBeCloseTo(1000);
  expect(lkHurdle(10)).toBe(200);
  expect(lkHurdle(9.999_999)).toBeCloseTo(200, 3);
});

test.each([
  [12.5, 12.5, 1, "−0,29 LK 12,2 50"],
  [12.5, 12.5, 0.75, "−0,21 LK 12,2 50"],
  [15, 10, 1, "−0,81 LK 14,1 121"],
  [10, 15, 1, "−0,05 LK 9,9 10"],
  [25.4, 20, 1, "−2,69 LK 22,7 124"],
])("%f beats %f at weight %f: %s", (winner, loser, weight, line) => {
  const { improvement, winnerNew, points } = lkProjection(winner, loser, weight);
  expect([fmtLkDelta(improvement), fmtLk(winnerNew), Math.round(points)].join(" ")).toBe(line);
});

test("the scale ends at 1,5 for winners", () => {
  expect(fmtLk(lkProjection(1.2, 5).winnerNew)).toBe("LK 1,5");
});

test("in doubles the pair shares the step", () => {
  const { improvement } = lkDoublesProjection(11, 12);
  expect(
    [improvement, 10 - improvement, 12 - improvement].map((value, i) =>
      i ? fmtLk(value) : fmtLkDelta(value),
    ),
  ).toEqual(["−0,09", "LK 9,9", "LK 11,9"]);
});

test.each<[Partial<SetupConfig>, number]>([
  [{}, 1],
  [{ tiebreak_at: 6 }, 1],
  [{ tiebreak_at: 5 }, 0.75],
  [{ best_of: 1 }, 0.75],
  [{ whistle_mode: true }, 0.75],
  [presetPatch("short", 3), 0.75],
])("%j weighs %f", (rules, weight) => expect(lkWeight({ ...DEFAULT_CFG, ...rules })).toBe(weight));
