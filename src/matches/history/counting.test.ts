/*
 * Pins down which matches count and what is worked out from them: the sets of a result, the
 * opponents at either extreme, and the running account against expectation. The inputs sit right
 * at the thresholds, so a change to a minimum shows up here.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { extremGegner, kontoVerlauf, saetzeVon, zaehlt } from "./counting";

// Dashes become colons and the tiebreak score in brackets is dropped. A lone "6:4" gives null
// because fewer than two sets do not make a finished match.
test.each([
  ["6:4 3:6 10:8", ["6:4", "3:6", "10:8"]],
  ["6-4 6-3", ["6:4", "6:3"]],
  ["7:6(5) 6:4", ["7:6", "6:4"]],
  ["6:4 2:1 ret.", null],
  ["w.o.", null],
  ["6:4", null],
  [null, null],
])("the sets of %s", (result, sets) => expect(saetzeVon(result)).toEqual(sets));

test("only what was decided on court counts", () => {
  const match = { won: true, walkover: false } as const;
  // The rating values are null, so discarded alone must rule the match out.
  const itn = { before: null, delta: null, after: null, discarded: true };
  expect(zaehlt(match)).toBe(true);
  expect(
    [
      { ...match, won: null },
      { ...match, walkover: true },
      { ...match, itn },
    ].map(zaehlt),
  ).toEqual([false, false, false]);
});

test("the nemesis and the favourite opponent were met three times or more", () => {
  const met = (name: string, wins: number, losses: number) => ({
    name,
    wins,
    losses,
    played: wins + losses,
    sources: [],
  });
  // A and C both lost three more than they won; A comes first with five meetings against three. D
  // falls short of three meetings, and B is level, so it belongs to neither side.
  const all = [met("A", 1, 4), met("B", 2, 2), met("C", 0, 3), met("D", 0, 2), met("E", 3, 0)];
  const { angst, opfer } = extremGegner(all);
  expect([angst?.name, opfer?.name]).toEqual(["A", "E"]);
  expect(extremGegner([met("B", 2, 2)])).toEqual({ angst: null, opfer: null });
});

test("the account adds up what went better than expected, in ten rated singles or more", () => {
  const row = (day: number, more: Partial<OetvMatchRow> = {}) =>
    ({
      played_on: `2026-05-${String(day).padStart(2, "0")}`,
      itn_before: 5,
      opponent_itn: 5,
      has_won: true,
      result: "6:4 6:4",
      single: true,
      ...more,
    }) as OetvMatchRow;
  // Days 20 down to 11, newest first, so the first date expected below also proves the sorting.
  const rows = Array.from({ length: 10 }, (_, i) => row(20 - i));
  // Each of these breaks one condition and must add no entry.
  const others = [row(1, { discarded: true }), row(1, { single: false }), row(1, { opponent_itn: null })];
  const account = kontoVerlauf([...rows, ...others]);
  expect(account).toHaveLength(10);
  // Equal ratings expect half a win, so each victory adds 0.5 and ten of them make 5.
  expect([account?.[0]?.datum, account?.at(-1)?.saldo]).toEqual(["2026-05-11", 5]);
  // With one row fewer, nine rated singles remain, and the other three do not fill the gap.
  expect(kontoVerlauf([...rows.slice(1), ...others])).toBeNull();
});
