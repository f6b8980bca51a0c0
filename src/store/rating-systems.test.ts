/*
 * Checks which typed ratings are accepted and which label a match shows for its system.
 */
import { expect, test } from "vitest";
import { matchSystemLabel, parseRatingInput } from "./rating-systems";
import type { MatchRow } from "./types";

// Only the first comma becomes a point, so "6,2,1" is not a number, and an empty text counts as 0,
// below the range. The last two systems have no range.
test.each([
  ["itn", "6,204", 6.204],
  ["itn", " 10.3 ", 10.3],
  ["itn", "10,4", null],
  ["itn", "", null],
  ["itn", "6,2,1", null],
  ["lk", "25,4", 25.4],
  ["lk", "25,5", null],
  ["lk", "18,", 18],
  ["lk", "Infinity", null],
  ["glta", "5", null],
  ["swiss", "R3", null],
] as const)("%s %j reads as %s", (system, text, value) => expect(parseRatingInput(system, text)).toBe(value));

test("a match names its rating system", () => {
  expect(matchSystemLabel({ match_kind: "fun", rating_system: "lk" })).toBeNull();
  expect(matchSystemLabel({ match_kind: "itn" })).toBe("ITN");
  expect(matchSystemLabel({ match_kind: "itn", rating_system: "swiss" })).toBe("Klassierung (CH)");
  // A backup can hold values outside the type, hence the cast. "toString" would be found by a
  // plain lookup on the systems object.
  const fromBackup = (rating_system: unknown) => ({ match_kind: "itn", rating_system }) as MatchRow;
  expect([null, "utr", "toString"].map((system) => matchSystemLabel(fromBackup(system)))).toEqual([
    "ITN",
    null,
    null,
  ]);
});
