/*
 * Pins down the edges of the licence warning and the text of the national ranks. The clock is
 * passed in, and the translator only echoes its key and parameters, so neither today's date nor
 * the wording of a language decides the outcome.
 */
import { expect, test } from "vitest";
import { klassenRangText, licenceDaysLeft, licenceNeedsAttention } from "./standing";

test.each([
  ["2024-06-19", -1, true],
  ["2024-06-20", 0, true],
  ["2024-06-21", 1, true],
  ["2024-09-18", 90, true],
  ["2024-09-19", 91, false],
  ["soon", null, false],
  [null, null, false],
])("a licence until %s", (licence_expiry, days, attention) => {
  // Midday, so a licence ending the same day must give 0 and not a negative part of a day.
  const now = Date.parse("2024-06-20T12:00:00Z");
  expect(licenceDaysLeft({ licence_expiry }, now)).toBe(days);
  expect(licenceNeedsAttention({ licence_expiry }, now)).toBe(attention);
});

test("national ranks show where there are any", () => {
  const t = (key: string, params?: object) => `${key} ${JSON.stringify(params)}`;
  expect(klassenRangText({ nat_rank_junior: null, nat_rank_senior: 7 }, t)).toBe(
    'oetv.natRankSenior {"n":7}',
  );
  expect(klassenRangText({ nat_rank_junior: null, nat_rank_senior: null }, t)).toBeNull();
  expect(klassenRangText(null, t)).toBeNull();
});
