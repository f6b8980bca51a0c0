/*
 * Pins down which match findeRueckblick picks and which rows it must pass over, with 7 March 2025
 * as today.
 */
import { expect, test } from "vitest";
import { findeRueckblick } from "./on-this-day";

const row = (played_on: string, has_won: boolean | null, result = "6:4 6:4") => ({
  played_on,
  has_won,
  result,
});
const find = (...rows: ReturnType<typeof row>[]) => findeRueckblick(rows, "2025-03-07");

test("recalls the latest year's win", () => {
  // The 2024 row is one day off, so 2023 is the latest year. Its win beats the loss listed before
  // it, and 2025 - 2023 gives 2.
  const win = row("2023-03-07", true);
  expect(find(row("2024-03-08", true), row("2023-03-07", false), win, row("2022-03-07", true))).toEqual({
    partie: win,
    jahre: 2,
  });
});

test.each([
  ["today's own matches", row("2025-03-07", true)],
  ["walkovers", row("2024-03-07", true, "w.o.")],
  ["matches without a winner", row("2024-03-07", null)],
])("does not recall %s", (_, match) => expect(find(match)).toBeNull());
