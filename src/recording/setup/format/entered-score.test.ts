/*
 * Checks which typed texts count as a score, which rules are derived from one, and how a
 * retirement is added to it.
 */
import { expect, test } from "vitest";
import { cfgFuer, mitAufgabe, SCORE_RX } from "./entered-score";

test.each(["6:4 3:6 [10:7]", "7:6(5) 6:4", "[10:8]", "6:4[10:8]", " 6:4  6:3 "])("%j is a score", (score) =>
  expect(SCORE_RX.test(score)).toBe(true),
);

test.each(["", " ", "6-4", "6:4,6:3", "7:6 (5)", "6:4 ret.", "6:", "6:46:3", "[6:4", "6:4x"])(
  "%j is no score",
  (score) => expect(SCORE_RX.test(score)).toBe(false),
);

test("a long wrong text is refused at once", () => {
  const started = process.cpuUsage();
  for (const text of [`1:${"111:".repeat(20_000)}x`, `6:4${" ".repeat(20_000)}x`, "1".repeat(20_000)]) {
    expect(SCORE_RX.test(text)).toBe(false);
  }
  // cpuUsage reports microseconds, so all three texts together may take one second of computing
  // time; waiting for other processes does not count.
  expect(process.cpuUsage(started).user / 1000).toBeLessThan(1000);
});

// No set of 4:1 2:1 goes past 5 games, so it reads as sets to 4. With ret. behind it the same
// numbers prove nothing, and 6 stays.
test.each([
  ["6:4 3:6 [10:7]", 6, false],
  ["7:6(5) 6:4", 6, false],
  ["4:1 2:1", 4, false],
  ["5:3 4:2", 4, false],
  ["4:1 2:1 ret.", 6, false],
  ["[10:8] [7:10]", 6, true],
  ["", 6, false],
])("%j was played to %i games, tiebreaks only: %s", (score, games, tiebreaks) =>
  expect(cfgFuer(score)).toMatchObject({ games_per_set: games, nur_tiebreaks: tiebreaks }),
);

test("a retirement is noted behind a score, not instead of one", () => {
  expect(mitAufgabe(" 6:4 2:1 ", true)).toBe("6:4 2:1 ret.");
  expect(mitAufgabe(" 6:4 2:1 ", false)).toBe("6:4 2:1");
  expect(mitAufgabe("  ", true)).toBe("");
});
