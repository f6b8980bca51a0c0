/*
 * Checks the ITN conversions at table entries, between them and beyond both ends, together with
 * formatting and missing input.
 */
import { expect, test } from "vitest";
import { fmtUmrechnung, fromItn } from "./conversions";

// 5.5 lies between two entries, while 0.5 and 10.3 lie outside the table and take the values of
// its ends.
test.each([
  [1, 7, 16, 1],
  [4, 5, 9, 8],
  [5.5, 4.5, 6.9, 12],
  [9, 2.5, 1.8, 22],
  [10.3, 2, 1.8, 25],
  [0.5, 7, 16, 1],
])("ITN %d is about NTRP %d, UTR %d, LK %d", (itn, ntrp, utr, lk) =>
  expect(fromItn(itn)).toEqual({ ntrp, utr, lk }),
);

test("is written with the language's decimal sign, and only for a number", () => {
  expect(fmtUmrechnung(fromItn(1)!, "de")).toBe("NTRP 7,0 · UTR 16,0 · LK 1");
  expect(fmtUmrechnung(fromItn(1)!, "en")).toBe("NTRP 7.0 · UTR 16.0 · LK 1");
  expect([fromItn(null), fromItn(Number.NaN)]).toEqual([null, null]);
});
