/*
 * Checks that `spielFolge` sorts by day and, within a day, by the chain of ratings.
 */
import { expect, test } from "vitest";
import { spielFolge } from "./match-order";
import { onTour } from "./test-tour";

const rated = (itnBefore: number, itnDelta: number) => onTour({ source: "oetv", itnBefore, itnDelta });

test("a day follows the ratings, and what has none keeps its place", () => {
  const third = rated(4.8, -0.1);
  const first = rated(5, -0.1);
  const second = rated(4.9, -0.1);
  const unrated = onTour();
  const discarded = { ...rated(4.9, 0), discarded: true };
  const before = onTour({ date: "2025-05-01" });
  // The chain 5, 4.9, 4.8 fills places 0, 2 and 4 of its day; the unrated and the discarded match
  // stay at 1 and 3.
  const given = [third, unrated, first, discarded, second, before];
  expect(spielFolge(given)).toEqual([before, first, unrated, second, discarded, third]);
  expect(given[0]).toBe(third);
});
