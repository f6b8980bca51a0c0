/*
 * Checks how wins are paired with the opponents' rows, how a share of discards is rated, and how
 * discarded results are grouped by year. No backend is involved: win and theirs build rows with
 * defaults that match each other by player and day, and a test overrides just the fields it is
 * about.
 */
import { expect, test } from "vitest";
import { streichungenJeJahr } from "./discard-rows";
import { einordnungGegner, type OpponentRow, verknuepfe, type WinRow } from "./opponent-discards";

const win = (match_key: string, played_on: string, more: Partial<WinRow> = {}): WinRow => ({
  match_key,
  played_on,
  opponent_id: "B",
  opponent_name: "Berger",
  won: true,
  result: "6:4 6:4",
  single: true,
  ...more,
});
const theirs = (played_on: string, more: Partial<OpponentRow> = {}): OpponentRow => ({
  player_id: "B",
  match_key: "x",
  played_on,
  won: false,
  single: true,
  discarded: false,
  ...more,
});

test("a win is found in the opponent's history as the loss of the same discipline", () => {
  const wins = [
    win("1", "2025-05-01"),
    win("2", "2025-05-01", { single: false }),
    win("3", "2025-05-02"),
    win("4", "2025-05-03", { won: false }),
    win("5", "2025-06-01", { single: null }),
  ];
  // Win "5" has no discipline, counts as singles and finds a discarded loss. "4" is no win, and
  // "3" has no row on its day. "2" takes the doubles row, and "1" passes over the row marked as
  // won and takes the plain loss. That makes three wins found, two of them discarded.
  const rows = [
    theirs("2025-05-01", { single: false, discarded: true }),
    theirs("2025-05-01", { won: true, discarded: true }),
    theirs("2025-05-01"),
    theirs("2025-05-03", { discarded: true }),
    theirs("2025-06-01", { discarded: true }),
  ];
  const { siege, gestrichen, zeilen } = verknuepfe(wins, rows, "A");
  expect([siege, gestrichen]).toEqual([3, 2]);
  expect(zeilen.map((row) => [row.match_key, row.historiePid])).toEqual([
    ["5", "A"],
    ["2", "A"],
  ]);
});

test("of two wins that one row could be, the higher key gets it", () => {
  // Wins of one day are handled from the highest key down, and a row is removed once used, so win
  // "1" finds nothing left and is not counted.
  const row = theirs("2025-05-01", { discarded: true });
  const found = verknuepfe([win("1", "2025-05-01"), win("2", "2025-05-01")], [row], "A");
  expect([found.siege, found.zeilen[0]?.match_key]).toEqual([1, "2"]);
});

// The cases sit close to the limits: 19 wins are one too few, 1 of 22 is 0.04545 and just below
// 0.0455, 1 of 20 is 0.05, and 4 of 20 is 0.2 and above 0.189.
test.each([
  [1, 19, null],
  [0, 20, "nie"],
  [1, 22, "selten"],
  [1, 20, "ueblich"],
  [4, 20, "oft"],
])("%d of %d wins discarded: %s", (discarded, wins, habit) =>
  expect(einordnungGegner(discarded, wins)).toBe(habit),
);

test("discarded results stand by year, newest first", () => {
  // A result without a day is kept and stands last, under a dash.
  const rows = ["2024-05-01", null, "2025-05-01", "2025-06-01"].map((wann) => ({
    key: String(wann),
    wann,
    wo: null,
    wer: null,
    werItn: null,
    ergebnis: null,
    kosten: null,
  }));
  expect(streichungenJeJahr(rows).map(({ jahr, zeilen }) => [jahr, zeilen.map(({ key }) => key)])).toEqual([
    ["2025", ["2025-06-01", "2025-05-01"]],
    ["2024", ["2024-05-01"]],
    ["—", ["null"]],
  ]);
});
