/*
 * Checks that taps count for each id separately and that an ignored tap does not prolong the wait.
 */
import { expect, test } from "vitest";
import { tippDurchlassen } from "./double-tap";

test("a second tap opens nothing within 0.8 seconds of the last that counted", () => {
  const taps = new Map<string, number>();
  const at = (now: number, id = "a") => tippDurchlassen(taps, id, now);
  // 800 is no longer within the window that began at 0; 1599 is 799 after 800 and still is.
  expect([at(0), at(500), at(500, "b"), at(800), at(1599)]).toEqual([true, false, true, true, false]);
});
