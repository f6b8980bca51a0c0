/*
 * Checks the strength estimate by its three outputs: the shift `d` in ITN points, its uncertainty
 * `rd` and the number of matches used. The last test follows the same estimate match by match.
 */
import { expect, test } from "vitest";
import { aFormMatch as match } from "./form-match-builder";
import { staerke, staerkeVerlauf } from "./strength";

const DAY = "2024-06-20";

test.each([
  ["no match", [], 0, 1, 0],
  ["a win against an equal", [match("2024-06-19", true)], 0.483, 0.793, 1],
  ["a loss against an equal", [match("2024-06-19", false)], -0.483, 0.793, 1],
  ["an upset", [match("2024-06-19", true, { opponentItn: 5 })], 0.941, 0.863, 1],
  ["a retirement counts", [match("2024-06-19", true, { result: "6:4 2:1 ret." })], 0.483, 0.793, 1],
  ["five wins ten days ago", Array(5).fill(match("2024-06-10", true)), 1.063, 0.552, 5],
  ["two wins a month apart", [match("2024-06-19", true), match("2024-05-20", true)], 0.719, 0.69, 2],
  ["a match of long ago", [match("2004-06-19", true)], 0.483, 1, 1],
  ["today does not count yet", [match(DAY, true)], 0, 1, 0],
  [
    "doubles, walkovers and unknown ratings do not count",
    [
      match("2024-06-19", true, { single: false }),
      match("2024-06-19", true, { result: "w.o." }),
      match("2024-06-19", true, { opponentItn: null }),
    ],
    0,
    1,
    0,
  ],
])("%s", (_name, rows, d, rd, n) => {
  const estimate = staerke(rows, DAY);
  expect(estimate.d).toBeCloseTo(d, 3);
  expect(estimate.rd).toBeCloseTo(rd, 2);
  expect(estimate.n).toBe(n);
});

test("a reference day that is none tells nothing", () => {
  expect(staerke([match("2024-06-10", true)], "soon")).toEqual({ d: 0, rd: 1, n: 0 });
});

// Equal wins on one day move `d` less each time, as the variance shrinks and the win becomes more
// expected. The course ends at the 1.063 that `staerke` gives for the same five.
test("the course follows every match", () => {
  const course = staerkeVerlauf(Array(5).fill(match("2024-06-10", true)));
  expect(course.map(({ d }) => Number(d.toFixed(3)))).toEqual([0.483, 0.718, 0.869, 0.978, 1.063]);
});
