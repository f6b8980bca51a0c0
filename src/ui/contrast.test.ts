/*
 * Checks which text colour a background gets and how contrast is measured.
 */
import { expect, it } from "vitest";
import { kontrastVerhaeltnis, SCHRIFT_AUF, schriftAuf } from "./contrast";

// The last two are not "#" with six digits, so they count as medium bright and get dark text.
it.each([
  ["#FFFFFF", "dunkel"],
  ["#000000", "hell"],
  ["#4ADE80", "dunkel"],
  ["#1F6F52", "hell"],
  ["rgba(0,0,0,1)", "dunkel"],
  ["#000", "dunkel"],
] as const)("writes on %s in the %s colour", (hintergrund, schrift) => {
  expect(schriftAuf(hintergrund)).toBe(SCHRIFT_AUF[schrift]);
});

it("measures contrast the same in both directions", () => {
  expect(kontrastVerhaeltnis("#000000", "#FFFFFF")).toBe(21);
  expect(kontrastVerhaeltnis("#ffffff", "#000000")).toBe(21);
});
