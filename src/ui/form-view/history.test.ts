/*
 * Checks the month window, the daily values, the order of a day's matches and the geometry of the
 * strip. The clock is fixed because the window is counted back from today.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { formFenster, itnFenster, tagesPartien, verlaufTage } from "./history";
import { stripLines } from "./strip-lines";

// Months count from 0, so this is 30 September. Only Date is faked; real timers keep running.
beforeEach(() => {
  vi.useFakeTimers({ now: new Date(2024, 8, 30, 12), toFake: ["Date"] });
});
afterEach(() => {
  vi.useRealTimers();
});

/**
 * fed_rank is the ITN before the match and fed_rank_delta its change. Fields in more come last and
 * override the defaults.
 */
const match = (
  match_key: string,
  played_on: string,
  fed_rank: number | null,
  fed_rank_delta: number | null,
  more: Partial<OetvPlayerMatchRow> = {},
) =>
  ({
    player_id: "NU1",
    match_key,
    played_on,
    fed_rank,
    fed_rank_delta,
    won: true,
    single: true,
    result: "6:4 6:4",
    discarded: false,
    opponent_rank: 6,
    opponent_name: "Eva",
    ...more,
  }) as OetvPlayerMatchRow;

// Seven months before 30 September would be 30 February, so the window starts on the 29th and
// drops the 28th. The change is -0.1 - 0.05 = -0.15.
test("the window begins with the day that many months ago", () => {
  const history = [
    match("a", "2024-02-28", 6.1, -0.1),
    match("b", "2024-02-29", 6, -0.1),
    match("c", "2024-09-01", 5.9, -0.05),
  ];
  expect(itnFenster(history)).toEqual({
    punkte: [
      { label: "02-29", value: 5.9 },
      { label: "09-01", value: 5.85 },
    ],
    veraenderung: -0.15,
  });
  expect(itnFenster([])).toEqual({ punkte: [], veraenderung: null });
});

test("each day has the form known by then", () => {
  const days = ["2024-05-01", "2024-05-02", "2024-05-03", "2024-05-04", "2024-05-05", "2024-06-01"];
  // The last match has no delta, yet its day must still appear.
  const history = days.map((day, i) => match(day, day, 6, i === 5 ? null : -0.01));
  const { tage } = verlaufTage(history, "2024-09-30");
  // The form starts with the fifth match and already counts on that same day.
  expect(tage.map(({ datum, wie }) => [datum, wie !== null])).toEqual(
    days.map((day) => [day, day >= "2024-05-05"]),
  );
  expect(tage.at(-1)!.wie).toBeLessThan(6);
  expect(formFenster(history, "2024-09-30").map(({ label }) => label)).toEqual(["05-05", "06-01"]);
});

test("a day's matches follow the ITN, and those that do not count come last", () => {
  const day = "2024-05-01";
  // Deliberately shuffled: the chain runs 6 to 5.9 to 5.85. The correction disappears, while the
  // struck match stays, without an ITN.
  const history = [
    match("struck", day, 6, 0.2, { discarded: true }),
    match("second", day, 5.9, -0.05),
    match("correction", day, null, 0.1, { result: null }),
    match("first", day, 6, -0.1),
    match("other day", "2024-05-02", 5.85, 0),
  ];
  const { partien, basis } = tagesPartien(history, day);
  expect(basis).toBe(6);
  expect(partien.map(({ partie, stand, gestrichen }) => [partie.match_key, stand, gestrichen])).toEqual([
    ["first", 5.9, false],
    ["second", 5.85, false],
    ["struck", null, true],
  ]);
  expect(tagesPartien(history, "2024-05-03")).toEqual({ partien: [], basis: null });
});

test("a day rated from one value tells no ITN after its matches", () => {
  // Both matches start from 6, although the first would lead to 5.9, so no ITN in between can be
  // given.
  const frozen = [match("a", "2024-05-01", 6, -0.1), match("b", "2024-05-01", 6, -0.05)];
  expect(tagesPartien(frozen, "2024-05-01").partien.map(({ stand }) => stand)).toEqual([null, null]);
});

test("the strip draws the second line only where it is known throughout", () => {
  // Both lines share one scale: 6 lies at 5, 5 at 39, and 5.5 halfway at 22.
  const lines = stripLines(
    [
      { itn: 6, wie: 5 },
      { itn: 5.5, wie: 5 },
    ],
    110,
  );
  expect(lines).toEqual({
    itn: [
      { index: 0, x: 5, y: 5 },
      { index: 1, x: 105, y: 22 },
    ],
    wie: [
      { index: 0, x: 5, y: 39 },
      { index: 1, x: 105, y: 39 },
    ],
  });
  // A single null removes the whole second line, and its 5 no longer affects the scale.
  const flat = stripLines(
    [
      { itn: 6, wie: null },
      { itn: 6, wie: 5 },
    ],
    110,
  );
  expect(flat.wie).toEqual([]);
  expect(flat.itn.map(({ y }) => y)).toEqual([39, 39]);
});
