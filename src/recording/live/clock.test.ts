/*
 * Pins down the match clock: time without pauses, a phone clock that was set, and matches left
 * standing. Times are given as fixed values, so no test waits.
 */
import { expect, test } from "vitest";
import { shortLog } from "@/engine/test-log";
import { clockSetBy, isTakenUpAgain, NO_PAUSES, playedMs, togglePause } from "./clock";

const START = "2025-05-03T08:00:00.000Z";
const minute = (count: number) => Date.parse(START) + count * 60_000;

test("the clock stands still in a pause and goes on behind it", () => {
  const paused = togglePause(NO_PAUSES, minute(10));
  expect(playedMs(START, paused, minute(14))).toBe(10 * 60_000);
  const resumed = togglePause(paused, minute(15));
  // The pause from minute 10 to 15 is taken off: 20 - 5 = 15.
  expect(playedMs(START, resumed, minute(20))).toBe(15 * 60_000);
  expect(playedMs(START, NO_PAUSES, minute(-1))).toBe(0);
});

// The result is the wall clock's advance less the steady one's. In the last row that is -2,340,000
// - 5,000 = -2,345,000; a sleep cancels forward jumps alone.
test.each([
  ["goes on", 60_000, 60_000, false, 0],
  ["was put forward", 3_660_000, 60_000, false, 3_600_000],
  ["was put back", -2_340_000, 60_000, false, -2_400_000],
  ["went on while the phone slept", 600_000, 5000, true, 0],
  ["was put back before the phone slept", -2_340_000, 5000, true, -2_345_000],
])("the phone's clock %s", (_what, wall, steady, mayHaveSlept, by) => {
  const before = { wall: minute(0), steady: 100 };
  const now = { wall: minute(0) + wall, steady: 100 + steady };
  expect(clockSetBy(before, now, mayHaveSlept)).toBe(by);
});

test("a match was interrupted when its last entry is more than a quarter of an hour old", () => {
  const begun = shortLog("1".repeat(60));
  // Exactly 15 minutes would not count yet.
  expect(isTakenUpAgain(START, begun, minute(16))).toBe(false);
  expect(isTakenUpAgain(START, begun, minute(17))).toBe(true);
  // An empty log has no last entry to measure from.
  expect(isTakenUpAgain(START, shortLog(""), minute(60))).toBe(false);
});
