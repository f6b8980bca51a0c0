/*
 * Checks the wording of entry deadlines, the date that a tournament is filed under and the order
 * of the watch list, all against a frozen clock.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { kalenderDatum, meldeschlussLabel } from "./tournament-days";
import { sortiereWatchlist } from "./watch-list";

// The functions are called without a `now` and take the current time, so the expected days hold
// only while the clock stands still.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date("2025-05-10T12:00:00Z") });
});
afterEach(() => vi.useRealTimers());

// Passed goes by the moment, the rest by calendar days: two hours ahead of UTC, 21:00Z is still 10
// May, but 22:30Z is 00:30 on 11 May and so tomorrow.
test.each([
  ["2025-05-10T06:00:00Z", "Meldeschluss vorbei", null],
  ["2025-05-10T21:00:00Z", "Meldeschluss heute", "Meldeschluss heute"],
  ["2025-05-10T22:30:00Z", "Meldeschluss morgen", "Meldeschluss morgen"],
  ["2025-05-13T06:00:00Z", "Meldeschluss in 3\u00a0Tagen", "Meldeschluss in 3\u00a0Tagen"],
  ["bald", null, null],
  [null, null, null],
])("a deadline at %s: %s", (deadline, told, silent) => {
  expect(meldeschlussLabel(deadline, "de")).toBe(told);
  expect(meldeschlussLabel(deadline, "de", "schweigen")).toBe(silent);
});

test("a running tournament is filed under today, others under their start", () => {
  const filed = (start_date: string | null, end_date: string | null) =>
    kalenderDatum({ start_date, end_date });
  // The last day still counts as running; a start today or a missing end does not, and leaves the
  // start date.
  expect(filed("2025-04-30", "2025-05-10")).toBe("2025-05-10T12:00:00.000Z");
  expect(filed("2025-05-10", "2025-05-11")).toBe("2025-05-10");
  expect(filed("2025-04-30", null)).toBe("2025-04-30");
});

test("the watch list begins with what comes next and ends with what is long over", () => {
  const row = (start_date: string | null, end_date = start_date) => ({ start_date, end_date });
  const rows = [
    row("2025-04-01"),
    row(null),
    row("2025-06-01"),
    row("2025-05-01"),
    row("2025-05-09", "2025-05-10"),
  ];
  expect(sortiereWatchlist(rows).map((r) => r.start_date)).toEqual([
    "2025-05-09",
    "2025-06-01",
    null,
    "2025-05-01",
    "2025-04-01",
  ]);
});
