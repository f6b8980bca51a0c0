/*
 * Checks that a ranking counts only for its own discipline, that the level is read despite case
 * and trailing space, and that an unknown level gives no division.
 */
import { expect, test } from "vitest";
import type { GltaRankingRow } from "@/federation/types";
import { gltaEntryDivision } from "./glta-entry-division";

/**
 * The cast allows rows with just the two fields that the lookup reads.
 */
const ranking = (category_label: string, level: string) => ({ category_label, level }) as GltaRankingRow;

test.each([
  [[ranking("Men's Doubles", "C")], "singles", undefined],
  [[ranking("Mixed Singles", "A"), ranking("Men's Singles", "Open ")], "singles", "open"],
  [[ranking("Men's Singles", "Elite")], "singles", undefined],
] as const)("%j puts the user in %s into division %s", (rows, discipline, division) =>
  expect(gltaEntryDivision(rows, discipline)?.division).toBe(division),
);
