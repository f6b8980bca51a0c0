/*
 * Checks how `headToHead` picks the matches against one opponent and counts them, on six rows that
 * differ in one or two fields each.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "../types";
import { headToHead } from "./head-to-head";

const match = (day: string, has_won: boolean | null, more: Partial<OetvMatchRow> = {}) =>
  ({
    single: true,
    opponent_name: "Eva Huber",
    played_on: day,
    has_won,
    result: "6:4 6:4",
    ...more,
  }) as OetvMatchRow;

test("singles against an opponent count as won or lost, walkovers as neither", () => {
  const rows = [
    match("2024-05-01", true),
    match("2024-07-01", false, { opponent_name: "EVA  HUBER", opponent_id: "NU1" }),
    match("2024-06-01", true, { result: "w.o." }),
    match("2024-06-02", true, { opponent_id: "NU2" }),
    match("2024-06-03", true, { single: false }),
    match("2024-06-04", true, { single: null }),
  ];
  const record = headToHead(rows, "Eva Huber", "NU1");
  expect(record).toMatchObject({ matches: 3, wins: 1, losses: 1 });
  expect(record.list.map(({ played_on }) => played_on)).toEqual(["2024-07-01", "2024-06-01", "2024-05-01"]);
  // Without a number the name alone decides, so the row of NU2 joins the other three. A blank name
  // matches nobody.
  expect(headToHead(rows, "Eva Huber").matches).toBe(4);
  expect(headToHead(rows, " ").matches).toBe(0);
});
