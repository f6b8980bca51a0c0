/*
 * Checks the centred cut for both orientations, exact fits and a square.
 */
import { expect, test } from "vitest";
import { middle } from "./middle";

// For 1920 × 1080 the width becomes 1080 · 4/3 = 1440, leaving (1920 − 1440) / 2 = 240 on the
// left.
test.each([
  [4000, 3000, { x: 0, y: 0, width: 4000, height: 3000 }],
  [3000, 4000, { x: 0, y: 0, width: 3000, height: 4000 }],
  [1920, 1080, { x: 240, y: 0, width: 1440, height: 1080 }],
  [1179, 2556, { x: 0, y: 492, width: 1179, height: 1572 }],
  [1000, 1000, { x: 0, y: 125, width: 1000, height: 750 }],
])("%i × %i", (width, height, part) => {
  expect(middle({ width, height })).toEqual(part);
});
