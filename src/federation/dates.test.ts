/*
 * Checks the conversion to Vienna's clock and calendar around both clock changes of 2024 and
 * across midnight.
 */
import { expect, it } from "vitest";
import { wienerKalendertag, wienerZeit } from "./dates";

// In March 1:59 is followed by 3:00; in October the hour from 2:00 runs twice, so 2:59 precedes
// 2:00.
it.each([
  ["2024-03-31T00:30:00Z", "31. 1:30"],
  ["2024-03-31T01:00:00Z", "31. 3:00"],
  ["2024-10-27T00:59:00Z", "27. 2:59"],
  ["2024-10-27T01:00:00Z", "27. 2:00"],
  ["2024-12-31T23:30:00Z", "1. 0:30"],
  ["2024-05-03", null],
  ["morgen", null],
])("reads %s on a clock in Vienna", (text, uhr) => {
  const zeit = wienerZeit(text);
  const lesbar = zeit && `${zeit.tag}. ${zeit.stunde}:${String(zeit.minute).padStart(2, "0")}`;
  expect(lesbar).toBe(uhr);
});

it("takes a date alone as written", () => {
  // The day is held only against 31, not against the month's length, so 30 February passes.
  expect(wienerKalendertag(" 2024-02-30 ")).toEqual({ jahr: 2024, monat: 2, tag: 30 });
  expect(wienerKalendertag("2024-13-01")).toBeNull();
  expect(wienerKalendertag("2024-03-31T23:30:00Z")).toEqual({ jahr: 2024, monat: 4, tag: 1 });
  expect(wienerKalendertag(null)).toBeNull();
});
