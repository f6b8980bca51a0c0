/*
 * Checks by which days a match finds its tournament, and that an ambiguous day gives no link.
 */
import { expect, test } from "vitest";
import { turnierVerweise, verweisSchluessel } from "./match-links";

const tournament = (
  tournament_id: string,
  name: string,
  start_date: string | null,
  end_date: string | null = null,
) => ({
  tournament_id,
  name,
  start_date,
  end_date,
});

test.each([
  ["the day before it begins", "2025-05-02", "a"],
  ["the day after its end", "2025-05-05", "a"],
  ["two days after its end", "2025-05-06", undefined],
  ["the days of two tournaments", "2025-06-02", undefined],
  ["no day", null, undefined],
])("a match on %s", (_, played_on, id) => {
  // With a day's grace "a" covers 2 to 5 May. "b" and "c" both cover 2 June, so neither is linked.
  // "d" has no start and never fits.
  const calendar = [
    tournament("a", "Open ", "2025-05-03", "2025-05-04"),
    tournament("b", "Open", "2025-06-01", "2025-06-02"),
    tournament("c", "Open", "2025-06-03"),
    tournament("d", "Open", null),
  ];
  const refs = turnierVerweise([{ event: " Open", played_on }], calendar);
  expect(refs.get(verweisSchluessel("Open", played_on) ?? "")).toBe(id);
});
