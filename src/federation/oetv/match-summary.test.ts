/*
 * Checks the discard advice and the summary on small sets of matches. Each row starts as a won
 * singles at ITN 5; a positive `itn_delta` is a worsening.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "../types";
import { oetvDiscardAdvice, summarizeOetvMatches } from "./match-summary";

const match = (more: Partial<OetvMatchRow>) =>
  ({ has_won: true, result: "6:4 6:4", single: true, itn_before: 5, ...more }) as OetvMatchRow;

test("the advice names what may be discarded, worst first", () => {
  const rows = [
    match({ itn_delta: 0.05, allowed_to_discard: true }),
    match({ itn_delta: -0.2, allowed_to_discard: true }),
    match({ itn_delta: 0.2 }),
    match({ itn_delta: 0.1, allowed_to_discard: true }),
    match({ itn_delta: 0.3, allowed_to_discard: true, discarded: true }),
    match({ itn_delta: 0.01 }),
  ];
  const advice = oetvDiscardAdvice(rows);
  // Of the worsening rows 0.1 and 0.05 may go. 0.2 and 0.01 may not, and 0.3 is discarded already.
  expect(advice.picks).toEqual([rows[3], rows[0]]);
  expect(advice.costliest).toEqual([rows[2], rows[3], rows[0]]);
  // 0.1 + 0.05 is not exactly 0.15 in floating point, so this holds only because the sum is
  // rounded.
  expect(advice).toMatchObject({ remaining: 2, approxGain: 0.15, locked: false });
  expect(oetvDiscardAdvice([rows[2]!])).toMatchObject({ picks: [], locked: true });
  expect(oetvDiscardAdvice([])).toMatchObject({ costliest: [], approxGain: 0, locked: false });
});

test("the summary counts decided matches, and everything the rating went through", () => {
  const rows = [
    match({ tournament: "A", opponent_id: "1", opponent_itn: 4.5, itn_delta: -0.1 }),
    match({ tournament: "A", opponent_id: "2", opponent_itn: 4, itn_delta: -0.2, discarded: true }),
    match({ tournament: "B", opponent_id: "1", opponent_itn: 4, result: "w.o." }),
    match({ has_won: false, single: false, itn_delta: 0.05 }),
    match({ itn_before: null, opponent_itn: 5.5 }),
  ];
  // The average takes in all four known opponents: (4.5 + 4 + 4 + 5.5) / 4 = 4.5. In the last row
  // today's 6 stands in for the missing rating, so 5.5 was stronger.
  expect(summarizeOetvMatches(rows, 6)).toEqual({
    matches: 3,
    wins: 2,
    losses: 1,
    singles: 2,
    doubles: 1,
    tournaments: 2,
    opponents: 2,
    itnNet: -0.25,
    avgOpponentItn: 4.5,
    winsVsStronger: 3,
  });
});
