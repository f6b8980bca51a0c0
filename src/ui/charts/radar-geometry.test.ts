import { expect, test } from "vitest";
import { polygonPoints, radarGeometry } from "./radar-geometry";

test("the first spoke points up, the others follow clockwise, and values stay on them", () => {
  const { radius, valueAt } = radarGeometry(304, 4);
  expect(radius).toBe(100);
  const corners = [50, 100, 250, -8].map((value, i) => valueAt(i, value));
  expect(polygonPoints(corners)).toBe("152.0,102.0 252.0,152.0 152.0,252.0 152.0,152.0");
});

test.each([
  ["above the top spoke", 0, "Return", { x: 152, y: 39, anchor: "middle" }],
  ["right of its spoke", 1, "Return", { x: 266, y: 155, anchor: "start" }],
  ["pushed in from the right edge", 1, "Aufschlagpkt.", { x: 224, y: 155, anchor: "start" }],
  ["pushed in from the left edge", 3, "Aufschlagpkt.", { x: 80, y: 155, anchor: "end" }],
])("a label stands %s", (_where, spoke, label, expected) => {
  const { x, y, anchor } = radarGeometry(304, 4).labelAt(spoke, { label });
  expect({ x: Math.round(x), y: Math.round(y), anchor }).toEqual(expected);
});
