/*
 * Pins down how a plan weighs released against locked results, which candidates it lists, and when
 * there is none. All cases draw on one set of rows that differ in cost and permission.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { streichPlan } from "./discard-plan";

/**
 * Fills just a few fields and casts the rest away. The key comes from the delta, so equal deltas
 * would share a key.
 */
const cost = (itn_delta: number | null, more: Partial<OetvMatchRow> = {}) =>
  ({ match_key: `m${itn_delta}`, played_on: "2025-05-01", itn_delta, ...more }) as OetvMatchRow;

/**
 * The last three can never be candidates: already discarded, an improvement, and no delta. The
 * second test slices from index 5 to get exactly these.
 */
const ROWS = [
  cost(0.05),
  cost(0.1, { allowed_to_discard: true }),
  cost(0.2),
  cost(0.3),
  cost(0.02),
  cost(0.9, { discarded: true, allowed_to_discard: true }),
  cost(-0.4, { allowed_to_discard: true }),
  cost(null),
];

test("the plan promises only what the federation has released", () => {
  // One discard is open. Released is 0.1, so 5 becomes 4.9; the dearest of all is 0.3, which would
  // give 4.7.
  const plan = streichPlan(ROWS, 5, 1);
  expect(plan).toMatchObject({
    gewinnJetzt: 0.1,
    gewinnMoeglich: 0.3,
    projiziertJetzt: 4.9,
    projiziertMoeglich: 4.7,
  });
  expect(plan?.kandidaten.map(({ kosten, frei }) => [kosten, frei])).toEqual([
    [0.3, false],
    [0.2, false],
    [0.1, true],
  ]);
  // What it promises is on the list, however many dearer results are locked.
  const cheap = [...ROWS, cost(0.01, { allowed_to_discard: true })];
  // The two released results take two of the three places, which leaves one for 0.3 and none for
  // 0.2.
  expect(streichPlan(cheap, 5, 2)?.kandidaten.map(({ kosten }) => kosten)).toEqual([0.3, 0.1, 0.01]);
  expect(streichPlan(ROWS, null, 1)).toMatchObject({ projiziertJetzt: null, projiziertMoeglich: null });
  // No rating is better than 1.
  expect(streichPlan(ROWS, 1.05, 1)?.projiziertJetzt).toBe(1);
});

test("there is no plan without a discard to spare, or without a result worth it", () => {
  expect(streichPlan(ROWS, 5, 0)).toBeNull();
  expect(streichPlan(ROWS.slice(5), 5, 3)).toBeNull();
});
