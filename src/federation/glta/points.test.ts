/*
 * Pins the arithmetic of divisions, ratings and tournament points at the edges of each band and
 * table row.
 */
import { expect, test } from "vitest";
import {
  gltaAufstieg,
  gltaDivisionAusLevel,
  gltaMinDivision,
  gltaNextDivision,
  gltaRating,
  gltaTournamentPoints,
  parseGltaSeedPoints,
} from "./points";

test("a division begins above its threshold", () => {
  const ratings = [100_000, 42_501, 42_500, 4_251, 4_250, 426, 425, 36, 35, 0];
  // The bounds are exclusive: 42,500 is still A and 42,501 is Open. Zero exceeds no bound and
  // falls back to D.
  expect(ratings.map(gltaMinDivision)).toEqual(["open", "open", "a", "a", "b", "b", "c", "c", "d", "d"]);
  expect((["d", "c", "b", "a", "open"] as const).map(gltaNextDivision)).toEqual([
    "c",
    "b",
    "a",
    "open",
    null,
  ]);
  expect([" Open ", "A", "e", null].map(gltaDivisionAusLevel)).toEqual(["open", "a", null, null]);
});

test("the way up is measured within the band", () => {
  expect(gltaAufstieg(300)).toEqual({
    division: "c",
    naechste: "b",
    von: 35,
    bis: 425,
    fortschritt: 265 / 390,
    fehlt: 125,
  });
  expect(gltaAufstieg(300, "open")).toMatchObject({ fortschritt: 1, fehlt: null, bis: null });
  // A published division can disagree with the rating. 300 is past D's end at 35 and below B's
  // start at 425, so the share is clamped to 1 and 0.
  expect(gltaAufstieg(300, "d")).toMatchObject({ fortschritt: 1, fehlt: 0 });
  expect(gltaAufstieg(300, "b")).toMatchObject({ fortschritt: 0 });
});

test("the rating is the mean of the newest four, and less than a single result", () => {
  expect(gltaRating([])).toBe(0);
  // A single result is divided by 1.75, so 700 gives 400. Callers must pass the newest first,
  // since everything after the fourth is dropped.
  expect(gltaRating([700])).toBe(400);
  expect(gltaRating([700, 300])).toBe(500);
  expect(gltaRating([100, 200, 300, 400, 9000])).toBe(250);
});

// The largest starting size not above the draw picks the factors: 24 uses the row from 17, where
// "sf" is 4, times 1,000. A finish without a factor earns 0.
test.each([
  ["b", 24, "sf", 4000],
  ["d", 40, "winner", 110],
  ["c", 8, "qf", 0],
  ["a", 1, "winner", 0],
  ["b", 16, "r16", 0],
  ["open", 33, "r32", 100_000],
  ["c", 5, "winner", 400],
] as const)("division %s, draw of %i, %s: %i points", (division, size, finish, points) =>
  expect(gltaTournamentPoints(division, size, finish)).toBe(points),
);

test.each([
  ["4250", 4250],
  ["4.250", 4250],
  ["4,250", 4250],
  [" 1 234 567 ", 1_234_567],
  ["12.34", null],
  ["12,5", null],
  ["4250.000", null],
  ["-5", null],
  ["", null],
  ["99999999999999999999", null],
])("typed points %j", (text, points) => expect(parseGltaSeedPoints(text)).toBe(points));
