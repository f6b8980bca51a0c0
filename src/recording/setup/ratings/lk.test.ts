/*
 * Pins the LK arithmetic with worked values, from points and hurdle through the projection to the
 * finished text lines and the weight of a format.
 */
import { expect, test } from "vitest";
import { DEFAULT_CFG, presetPatch, type SetupConfig } from "@/recording/setup/format/setup-config";
import { fmtLk, fmtLkDelta, lkHurdle, lkPoints, lkProjection, lkWeight } from "./lk";
import { lkOutlook } from "./lk-outlook";

// The differences include the places where one formula hands over to the next.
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
  // A hair above each value must give the same points, which shows that the curve has no jump
  // there.
  expect(lkPoints(difference + 1e-9)).toBeCloseTo(points);
});

test("the hurdle grows towards the top without a jump", () => {
  expect(lkHurdle(1.5)).toBeCloseTo(1000);
  expect(lkHurdle(10)).toBe(200);
  // Just below 10 the extra term is almost zero, so the hurdle meets the 200 of the plain formula.
  expect(lkHurdle(9.999_999)).toBeCloseTo(200, 3);
});

// First row: equal ratings give 50 points, the hurdle at 12.5 is 175, and 50 / 175 is 0.29. The
// new value 12.21 is shown as 12,2.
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

// The winner starts beyond the limit at 1.2 and is brought back to it.
test("the scale ends at 1,5 for winners", () => {
  expect(fmtLk(lkProjection(1.2, 5).winnerNew)).toBe("LK 1,5");
});

test("the outlook shows what a win of either side is worth", () => {
  const values = new Map([
    ["Anna", 10],
    ["Eva", 12],
    ["Ida", 11],
    ["Mia", 13],
  ]);
  const lines = (names: string[], discipline: "singles" | "doubles") =>
    lkOutlook(names, values, discipline, DEFAULT_CFG)?.map((outcome) =>
      outcome.lines.map(({ name, change, after }) => [name, change, after].join(" ")),
    );
  expect(lines(["Anna", "Eva", "Ida", "Mia"], "doubles")?.[0]).toEqual([
    "Anna −0,09 → LK 9,9",
    "Eva −0,09 → LK 11,9",
  ]);
  // Eva is rated 2 weaker: 80 points over a hurdle of 180 give 0.44, and 11.56 is cut to 11,5.
  expect(lines(["Eva", "Anna"], "singles")?.[0]).toEqual(["Eva −0,44 → LK 11,5  (80 P.)"]);
  // Lea has no value, so the outlook is null and the optional chain yields undefined.
  expect(lines(["Anna", "Lea"], "singles")).toBeUndefined();
});

// One departure from a full match is enough for 0.75.
test.each<[Partial<SetupConfig>, number]>([
  [{}, 1],
  [{ tiebreak_at: 6 }, 1],
  [{ tiebreak_at: 5 }, 0.75],
  [{ best_of: 1 }, 0.75],
  [{ whistle_mode: true }, 0.75],
  [presetPatch("short", 3), 0.75],
])("%j weighs %f", (rules, weight) => expect(lkWeight({ ...DEFAULT_CFG, ...rules })).toBe(weight));
