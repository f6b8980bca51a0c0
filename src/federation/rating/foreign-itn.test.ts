/*
 * Feeds one shuffled list to ordneFremdePartien and expects newer days first, matches within a day
 * chained by their ITN values, and undated rows at the end.
 */
import { expect, test } from "vitest";
import { ordneFremdePartien } from "./foreign-itn";

test("the matches of a day are in the order in which the ITN moved, the last one first", () => {
  const row = (result: string, played_on: string | null, fed_rank: number, fed_rank_delta: number) => ({
    player_id: "p",
    played_on,
    fed_rank,
    fed_rank_delta,
    discarded: null,
    result,
  });
  const rows = [
    row("second", "2025-05-03", 4.9, 0.05),
    row("undated", null, 4, 0),
    row("first", "2025-05-03", 5, -0.1),
    row("third", "2025-05-03", 4.95, 0.1),
    row("next day", "2025-05-04", 5.05, 0),
    row("last, not combined", "2025-05-06", 5.05, -0.1),
    row("before it", "2025-05-06", 5.05, -0.05),
  ];
  const ordered = ordneFremdePartien(rows).map(({ result }) => result);
  // Both matches start from 5.05, so neither follows from the other and the given order stands.
  // splice also removes them before the next check.
  expect(ordered.splice(0, 2)).toEqual(["last, not combined", "before it"]);
  expect(ordered).toEqual(["next day", "third", "second", "first", "undated"]);
});
