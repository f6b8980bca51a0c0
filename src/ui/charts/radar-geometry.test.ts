/*
 * Pins the places of values and labels on a radar chart with four spokes.
 */
import { expect, test } from "vitest";
import { polygonPoints, radarGeometry } from "./radar-geometry";

// A width of 316 leaves a radius of 158 - 58 = 100, so a value equals its distance from the
// middle; 250 and -8 are held at 100 and 0.
test("the first spoke points up, the others follow clockwise, and values stay on them", () => {
  const { radius, valueAt } = radarGeometry(316, 4);
  expect(radius).toBe(100);
  const corners = [50, 100, 250, -8].map((value, i) => valueAt(i, value));
  expect(polygonPoints(corners)).toBe("158.0,108.0 258.0,158.0 158.0,258.0 158.0,158.0");
});

// Thirteen characters count as 62.4 wide, so the label on the right starts at 316 - 62.4 - 2,
// about 252, instead of 274.
test.each([
  ["above the top spoke", 0, "Return", { x: 158, y: 45, anchor: "middle" }],
  ["right of its spoke", 1, "Return", { x: 274, y: 161, anchor: "start" }],
  ["pushed in from the right edge", 1, "Aufschlagpkt.", { x: 252, y: 161, anchor: "start" }],
  ["pushed in from the left edge", 3, "Aufschlagpkt.", { x: 64, y: 161, anchor: "end" }],
])("a label stands %s", (_where, spoke, label, expected) => {
  const { x, y, anchor } = radarGeometry(316, 4).labelAt(spoke, { label });
  expect({ x: Math.round(x), y: Math.round(y), anchor }).toEqual(expected);
});
