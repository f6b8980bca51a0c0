/*
 * Checks a value's way from a scale to a style length.
 */
import { expect, test } from "vitest";
import { percentOf, scaleShare } from "./scale-share";

// 3.1 / 9.3 is a third; without length, 0 / 1 gives 0.
test.each([
  ["the low end", 1, 1, 10.3, "0%"],
  ["in between", 4.1, 1, 10.3, "33.33%"],
  ["beyond the high end", 12, 1, 10.3, "100%"],
  ["below the low end", -3, 0, 20, "0%"],
  ["a scale without length", 5, 5, 5, "0%"],
])("%s", (_where, value, min, max, expected) => {
  expect(percentOf(scaleShare(value, min, max))).toBe(expected);
});
