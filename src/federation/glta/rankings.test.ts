/*
 * Checks which ranking rows stand for a player when publications with different category sets
 * compete.
 */
import { expect, test } from "vitest";
import { entryRankingRows } from "./rankings";

const LABELS = ["", "Men's Singles", "Men's Doubles", "Mixed Doubles"];
const row = (pub: number, category: number, points: number | null, level: string | null = null) => ({
  pub,
  category,
  category_label: LABELS[category]!,
  points,
  level,
});
const chosen = (...rows: ReturnType<typeof row>[]) =>
  entryRankingRows(rows).map(({ pub, category, points }) => [pub, category, points]);

test("rankings whose divisions agree with their points win over newer ones", () => {
  const right = [row(7, 1, 300, "C"), row(7, 2, 20, "d")];
  // Points of 300 stand for C, so "open" is a miss. Misses are compared before anything else, and
  // being newer doesn't help across category sets.
  const wrong = [row(8, 1, 300, "open"), row(8, 2, 20, "d"), row(8, 3, 5)];
  expect(chosen(...wrong, ...right)).toEqual([
    [7, 1, 300],
    [7, 2, 20],
  ]);
});

test("with nothing to tell them apart, the ones that rank mixed doubles too", () => {
  // Without levels there are no hits or misses. Publications 3 and 4 share categories 1 and 3, and
  // the newer of them supplies the row.
  expect(chosen(row(9, 1, 1), row(3, 1, 2), row(3, 3, 9), row(4, 3, 9), row(4, 1, 3))).toEqual([[4, 1, 3]]);
});

test("the strongest row of each discipline stands for the player, mixed never", () => {
  expect(chosen(row(1, 3, 9000), row(1, 2, null), row(1, 1, 300), row(1, 1, 1200))).toEqual([
    [1, 1, 1200],
    [1, 2, null],
  ]);
  expect(chosen()).toEqual([]);
});
