/*
 * Checks how result texts are split into sets and when a recorded score is turned round to match
 * the draw.
 */
import { expect, test } from "vitest";
import { ausSichtDerAuslosung, ergebnisSaetze } from "./set-text";

test.each([
  ["6:4 3:6 [10:8]", "6:4 3:6 10:8m", false],
  ["7:6 (5) 6-3", "7:6 6:3", false],
  ["6:4, 2:1 Aufg.", "6:4 2:1", true],
  ["6:4 2:1 ret.", "6:4 2:1", true],
  ["w.o.", "", false],
  [null, "", false],
])("%s has the sets %s", (text, sets, aufgabe) => {
  const result = ergebnisSaetze(text);
  // The "m" marks a set written in square brackets, as in "10:8m".
  expect(result.saetze.map(({ own, opp, mtb }) => `${own}:${opp}${mtb ? "m" : ""}`).join(" ")).toBe(sets);
  expect(result.aufgabe).toBe(aufgabe);
});

// The score turns only if every number of the first side is in side 2 and none in side 1, ignoring
// case and outer spaces.
test.each([
  ["side 2 of the draw", ["nu1 "], ["NU2"], ["NU1"], "4:6"],
  ["side 1 of the draw", ["NU1"], ["NU1"], ["NU2"], "6:4"],
  ["nobody of the draw", ["NU9"], ["NU1"], ["NU2"], "6:4"],
  ["both sides", ["NU1"], ["NU1"], ["NU1"], "6:4"],
  ["only half of side 2", ["NU1", "NU3"], ["NU4"], ["NU1", "NU2"], "6:4"],
  ["people without numbers", [null], ["NU1"], ["NU2"], "6:4"],
])("a recording whose first side is %s", (_, a, side1, side2, score) =>
  expect(ausSichtDerAuslosung("6:4", { a }, side1, side2)).toBe(score),
);
