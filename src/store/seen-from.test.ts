/*
 * Checks swapped games and tiebreak pairs, a kept single tiebreak number, and null.
 */
import { expect, test } from "vitest";
import { spiegle } from "./seen-from";

test.each([
  ["6:4 3:6  [10:8]*", "4:6 6:3 [8:10]*"],
  ["7:6(5) 3:6(4:7) ret.", "6:7(5) 6:3(7:4) ret."],
  [null, null],
])("%s from the other side is %s", (score, mirrored) => expect(spiegle(score)).toBe(mirrored));
