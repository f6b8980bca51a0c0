/*
 * Pins down which matches still wait for a rating and what replaying them does to the ITN. Rows
 * start from a win that would count, and each case overrides just the fields it is about. The
 * reference day is passed in, so the 30 day window does not depend on the clock.
 */
import { expect, test } from "vitest";
import { gewichtAusErgebnis, pendingItn, ratedChange, type WertbareZeile } from "./pending-itn";

const TODAY = "2024-06-30";

const win = (more: WertbareZeile = {}): WertbareZeile => ({
  played_on: "2024-06-20",
  won: true,
  result: "6:4 6:4",
  opponent_rank: 4,
  single: true,
  ...more,
});
const noShow = (played_on: string, more: WertbareZeile = {}) =>
  win({ played_on, won: false, result: "w.o.", ...more });

// A rating before or after the match proves it was rated, even with a change of 0. Without either,
// only a change other than 0 does.
test.each<[WertbareZeile, number | null]>([
  [{ fed_rank: 5, fed_rank_delta: null }, 0],
  [{ itn_after: 5, fed_rank_delta: 0 }, 0],
  [{ fed_rank_delta: -0.1 }, -0.1],
  [{ fed_rank_delta: 0 }, null],
  [{}, null],
])("%j changed the rating by %j", (row, change) => {
  expect(ratedChange(row)).toBe(change);
});

// The later loss is passed first: the replay has to sort by day, since each step starts from the
// projected ITN and not from the official one.
test("each match is counted from where the one before left the player", () => {
  const loss = win({ played_on: "2024-06-21", won: false, result: "4:6 4:6", opponent_rank: 6 });
  expect(pendingItn(5, [loss, win()], TODAY)).toEqual({ matches: 2, projiziert: 5.01, delta: 0.01 });
  expect(pendingItn(null, [win()], TODAY)).toBeNull();
});

// The window includes both ends, and only the first ten characters of `played_on` are compared, so
// a time of day does not push a match past today.
test.each<[string, number, WertbareZeile]>([
  ["30 days ago", 1, { played_on: "2024-05-31" }],
  ["31 days ago", 0, { played_on: "2024-05-30" }],
  ["at a time of today", 1, { played_on: "2024-06-30T18:00:00Z" }],
  ["tomorrow", 0, { played_on: "2024-07-01" }],
  ["discarded", 0, { discarded: true }],
  ["rated from an ITN", 0, { fed_rank: 5 }],
  ["rated to an ITN", 0, { itn_after: 4.8 }],
  ["rated with a change", 0, { fed_rank_delta: -0.0005 }],
  ["won without playing", 0, { result: "w.o." }],
  ["without a result", 0, { result: " " }],
  ["without an outcome", 0, { won: null }],
  ["against somebody unrated", 0, { opponent_rank: null }],
  ["doubles", 0, { single: false }],
  ["of a kind that nobody noted", 1, { single: null }],
])("waits to be rated: %s, %d", (_name, waiting, more) =>
  expect(pendingItn(5, [win(more)], TODAY)?.matches ?? 0).toBe(waiting),
);

// Both days lie within 30 days of 2023-01-10, so only the cut-off at the start of 2023 tells them
// apart.
test("matches from before 2023 wait no more", () => {
  expect(pendingItn(5, [win({ played_on: "2022-12-31" })], "2023-01-10")).toBeNull();
  expect(pendingItn(5, [win({ played_on: "2023-01-01" })], "2023-01-10")?.matches).toBe(1);
});

test("not showing up costs once a day, and never lifts anybody past 10", () => {
  const twice = [noShow("2024-06-20"), noShow("2024-06-20")];
  expect(pendingItn(5, twice, TODAY)).toEqual({ matches: 1, projiziert: 5.1, delta: 0.1 });
  expect(pendingItn(5, [...twice, noShow("2024-06-21")], TODAY)?.projiziert).toBe(5.2);
  expect(pendingItn(5, [noShow("2024-06-20", { single: false })], TODAY)?.delta).toBe(0.012);
  // The cap leaves 0.05 of the usual 0.1, which still counts. From 9.995 only 0.005 is left, below
  // the 0.01 a change needs, so nothing is projected.
  expect(pendingItn(9.95, twice, TODAY)?.projiziert).toBe(10);
  expect(pendingItn(9.995, twice, TODAY)).toBeNull();
});

// A token with 10 or more games is no set, so the third row has two full sets. Where no set can be
// read, the weight stays 1.
test.each([
  ["6:4 6:3", 1],
  ["4:2 4:1", 0.5],
  ["6:4", 0.5],
  ["6:4 4:6 10:8", 1],
  ["ret.", 1],
])("%s weighs %d", (result, weight) => expect(gewichtAusErgebnis(result)).toBe(weight));
