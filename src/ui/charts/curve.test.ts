/*
 * Checks that the control points of each curve segment stay between its two ends in x, even where
 * points share an x.
 */
import { expect, test } from "vitest";
import { kurve } from "./curve";

test("a curve never runs backwards, however far apart its points are", () => {
  const xs = [0, 2, 2, 60, 61, 61, 300];
  const path = kurve(xs.map((x, i) => ({ x, y: i % 2 })));
  const drawn = [...path.matchAll(/([\d.]+),/g)].map(([, x]) => Number(x));
  // The path opens with one x, then each segment adds three: two controls and its end.
  const segments = xs
    .slice(1)
    .map((to, i) => ({ from: xs[i]!, to, controls: drawn.slice(3 * i + 1, 3 * i + 3) }));
  for (const { from, to, controls } of segments) {
    for (const x of controls) {
      expect(x).toBeGreaterThanOrEqual(from);
      expect(x).toBeLessThanOrEqual(to);
    }
  }
});
