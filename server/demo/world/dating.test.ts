/*
 * Checks datedAround with each weekday as today, plus a leap day, and with both of Vienna's clock
 * offsets.
 */
import { expect, test } from "vitest";
import { datedAround } from "./dating";
import { atClock, inDays, TODAY } from "./days";

const SATURDAY = 6;
const weekdayOf = (day: string) => new Date(day).getUTCDay();

test.each([
  "2026-05-11",
  "2026-05-12",
  "2026-05-13",
  "2026-05-14",
  "2026-05-15",
  "2026-05-16",
  "2026-05-17",
  "2028-02-29",
])("around %s the days keep their order, and match days their weekday", (today) => {
  const days = datedAround(
    today,
    Array.from({ length: 40 }, (_, i) => inDays(i - 20)),
  );
  // ISO days sort as text in calendar order, so this shows that no day overtakes another; the set
  // below shows that no two merge.
  expect([...days].sort()).toEqual(days);
  expect(new Set(days).size).toBe(40);
  expect(datedAround(today, [inDays(-3), TODAY, inDays(2)])[1]).toBe(today);
  for (const saturday of [inDays(4), inDays(-10)]) {
    expect(weekdayOf(datedAround(today, saturday))).toBe(SATURDAY);
  }
});

test("times are Vienna's, in summer and in winter, wherever they stand", () => {
  // The date inside a sentence must stay as it is, since a string is converted only if it is a
  // date as a whole.
  const row = { text: "on 2021-06-01", at: [{ start: atClock(TODAY, "17:30") }] };
  expect(datedAround("2026-07-01", row)).toEqual({ ...row, at: [{ start: "2026-07-01T15:30:00.000Z" }] });
  expect(datedAround("2026-12-01", row)).toEqual({ ...row, at: [{ start: "2026-12-01T16:30:00.000Z" }] });
});
