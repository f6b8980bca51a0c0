/*
 * Pins down the day, the order and the end of scheduled draw matches; today is passed in as fixed
 * text, so the clock has no say.
 */
import { afterEach, expect, test, vi } from "vitest";
import { ansetzungsTag, sortierteAnsetzungen } from "./fixture-order";

const TODAY = "2025-05-10";

/**
 * Without `start` there is no tournament at all, so neither its first nor its last day can stand
 * in for a missing time.
 */
const row = (match_key: string, scheduled: string | null, start?: string, end: string | null = null) => ({
  match_key,
  scheduled,
  turnier: start ? { name: null, start_date: start, end_date: end } : null,
});

test("matches come by day, then by time, without those that are over", () => {
  const rows = [
    row("no day", null),
    row("next week", null, "2025-05-17"),
    row("today, open", null, "2025-05-01", "2025-05-10"),
    row("today at 11", "2025-05-10T11:00:00+02:00"),
    row("today at 9", "2025-05-10T09:00:00+02:00"),
    row("yesterday, tournament goes on", "2025-05-09T09:00:00+02:00", "2025-05-01", "2025-05-20"),
    row("tournament over", null, "2025-05-01", "2025-05-09"),
  ];
  expect(sortierteAnsetzungen(rows, TODAY).map(({ match_key }) => match_key)).toEqual([
    "today at 9",
    "today at 11",
    "today, open",
    "next week",
    "no day",
  ]);
});

afterEach(() => vi.unstubAllEnvs());

// 23:59 at +02:00 is already 00:59 of the next day in Helsinki and still 17:59 in New York, so
// reading the day in the device's zone would fail in Helsinki.
test.each(["Europe/Helsinki", "America/New_York"])("on a trip to %s an open time is the same day", (zone) => {
  vi.stubEnv("TZ", zone);
  const open = row("today", "2025-05-10T23:59:00+02:00");
  expect(ansetzungsTag(open, TODAY)).toBe(TODAY);
  expect(sortierteAnsetzungen([open], "2025-05-11")).toEqual([]);
});

test("a match of a running tournament can be played today", () =>
  expect(ansetzungsTag(row("m", null, "2025-05-01", "2025-05-20"), TODAY)).toBe(TODAY));
