/*
 * Checks that an official result is found by day and by either opponent's name, and that a missing
 * day or name finds nothing.
 */
import { expect, test } from "vitest";
import { officialFor } from "./official-for";

const row = (
  played_on: string,
  opponent_name: string | null,
  opponent_double_partner: string | null = null,
) => ({
  played_on,
  opponent_name,
  opponent_double_partner,
});
/**
 * The first row has the right name on the wrong day, so a search by name alone would return it.
 */
const rows = [
  row("2025-05-02", "Eva Huber"),
  row("2025-05-03", "EVA  HUBER"),
  row("2025-05-03", null, "Mia Groß"),
];

test.each([
  ["the same day and name", "2025-05-03T18:00:00.000Z", ["Eva Huber"], rows[1]],
  ["the partner of the opponent", "2025-05-03", ["Ida", "mia gross"], rows[2]],
  ["another day", "2025-05-04T00:10:00.000Z", ["Eva Huber"], null],
  ["nobody's name", "2025-05-03", ["", null], null],
  ["no day", null, ["Eva Huber"], null],
])("%s", (_, playedOn, names, found) => {
  // Compares by identity: the row itself is returned, not a copy.
  expect(officialFor(rows, playedOn, names)).toBe(found);
});
