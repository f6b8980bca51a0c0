/*
 * Checks the curve's coordinates, where a lower ITN lies higher up.
 */
import { expect, test } from "vitest";
import { ratingLine } from "./rating-line";

test("the best rating is the highest point, and a flat year runs along the top", () => {
  expect(ratingLine([5, 4.5, 5.5], 200)).toEqual({
    line: "M0.0,48.0L100.0,8.0L200.0,88.0",
    area: "M0.0,48.0L100.0,8.0L200.0,88.0L200.0,96.0L0.0,96.0Z",
    best: { x: 100, y: 8 },
  });
  expect(ratingLine([5, 5], 200)).toMatchObject({ line: "M0.0,8.0L200.0,8.0", best: { x: 0, y: 8 } });
  // The range of 0.01 is raised to 0.05, so the second point drops a fifth of the 80 available: 8
  // + 16 = 24.
  expect(ratingLine([5, 5.01], 200)?.line).toBe("M0.0,8.0L200.0,24.0");
  expect(ratingLine([5], 200)?.best.x).toBe(100);
  expect(ratingLine([], 200)).toBeNull();
});
