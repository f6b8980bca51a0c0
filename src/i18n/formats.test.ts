import { afterEach, beforeEach, describe, expect, it, vi } from "vitest";
import * as f from "./formats";

/**
 * Months count from 0, so this is 5 March 2025, 09:05 local time.
 */
const wednesday = new Date(2025, 2, 5, 9, 5);

// One zone lies east of UTC and one west, so a slip of a day in either direction shows up.
describe.each(["Europe/Vienna", "America/New_York"])("in %s", (zone) => {
  beforeEach(() => vi.stubEnv("TZ", zone));
  afterEach(() => vi.unstubAllEnvs());

  // JavaScript reads a bare date as midnight UTC, which in New York is still 4 March, 19:00.
  it("shows a date without a time as the day that is written", () => {
    expect(f.fmtDate("2025-03-05", "de")).toBe("05.03.2025");
    expect(f.fmtDayShort("2025-03-05", "en")).toBe("05/03");
    expect(f.fmtDateRange("2025-03-05", "2025-03-07", "de")).toBe("05.03.–07.03.");
    expect(f.fmtMonthYear("2025-01-01", "de")).toBe("Jänner\u00a02025");
    expect(f.fmtWeekdayDate("2025-03-05", "de")).toBe("Mittwoch, 5. März");
  });

  it("shows an instant in the zone of the device", () => {
    // Half past midnight UTC is 01:30 in Vienna but 19:30 the day before in New York.
    const [day, time] = zone === "Europe/Vienna" ? ["06", "01:30"] : ["05", "19:30"];
    expect(f.fmtDateTime("2025-03-06T00:30:00Z", "de")).toBe(`${day}.03.2025, ${time}`);
    expect(f.fmtDate("2025-03-06T00:30:00Z", "en")).toBe(`${day}/03/2025`);
  });
});

describe("dates and times", () => {
  it("follows the customs of each language", () => {
    expect(f.fmtWeekdayDate(wednesday, "en")).toBe("Wednesday 5 March");
    expect(f.fmtWeekdayTime(wednesday, "de")).toBe("Mi., 5. März, 09:05");
    expect(f.fmtWeekdayTime(wednesday, "en")).toBe("Wed 5 Mar, 09:05");
    expect(f.fmtTime(wednesday.getTime(), "de")).toBe("09:05");
  });

  // Zero counts as no date, not as 1 January 1970.
  it.each([undefined, null, "", 0, "kein Datum", "2025-13-45"])("has a blank for %s", (value) => {
    expect(f.fmtDate(value, "de")).toBe("—");
    expect(f.fmtMonthYear(value, "de")).toBe("—");
    expect(f.fmtDateTime(value, "de")).toBe("—");
    // These three give an empty string instead of a dash; the sum is empty only if each part is.
    expect(f.fmtDayShort(value, "de") + f.fmtTime(value, "de") + f.fmtWeekdayDate(value, "de")).toBe("");
  });

  // The Date constructor would roll this over to 2 March.
  it("knows no 30 February", () => expect(f.fmtDate("2025-02-30", "de")).toBe("—"));

  it("takes a range within one day as that day", () => {
    expect(f.fmtDateRange("2025-03-05", "2025-03-05T18:00:00Z", "de")).toBe("05.03.");
    expect(f.fmtDateRange("2025-03-05", null, "en")).toBe("05/03");
  });

  // Part seconds are cut off, not rounded, and hours run past 24 instead of turning into days.
  it.each([
    [59_999, "0:59"],
    [3_599_000, "59:59"],
    [3_600_000, "1:00:00"],
    [90_061_000, "25:01:01"],
  ])("writes %i ms as %s", (ms, text) => {
    expect(f.fmtDuration(ms)).toBe(text);
  });

  // A day the target month lacks becomes its last day: 31 March less one month is 28 February.
  // Negative months go forward.
  it.each([
    [1, new Date(2025, 2, 31), "2025-02-28"],
    [12, new Date(2024, 1, 29), "2023-02-28"],
    [6, new Date(2024, 7, 31), "2024-02-29"],
    [3, new Date(2025, 0, 15), "2024-10-15"],
    [-1, new Date(2025, 0, 31), "2025-02-28"],
    [24, new Date(2025, 11, 31), "2023-12-31"],
  ])("goes back %i months from %s", (months, reference, day) => {
    expect(f.vorMonaten(months, reference)).toBe(day);
  });
});

describe("relativeTime", () => {
  // Noon leaves room on both sides, so a clock change cannot move a whole-day step onto another
  // date.
  const now = new Date(2025, 2, 12, 12, 0).getTime();
  beforeEach(() => vi.useFakeTimers({ now }));
  afterEach(() => vi.useRealTimers());

  // Each unit is rounded from the one before: 23 h 29 min 30 s becomes 1410 minutes, then 24
  // hours, then yesterday. Future times read as just now.
  it.each([
    [-3600, "gerade eben"],
    [29, "gerade eben"],
    [30, "1 Min"],
    [89 * 60, "1 Std"],
    [90 * 60, "2 Std"],
    [23 * 3600 + 29 * 60 + 29, "23 Std"],
    [23 * 3600 + 29 * 60 + 30, "gestern"],
    [36 * 3600, "2\u00a0Tage"],
    [7 * 86_400, "05. März"],
  ])("says what happened %i seconds ago", (seconds, text) => {
    expect(f.relativeTime(now - seconds * 1000, "de")).toBe(text);
  });

  // By elapsed time, 11 March would be two days back at 23:30; calendar days keep it at yesterday.
  it.each(["2025-03-12T00:30", "2025-03-12T23:30"])(
    "counts the days where no time is known, at %s",
    (time) => {
      vi.setSystemTime(new Date(time));
      const days = ["2025-03-12", "2025-03-11", "2025-03-10", "2025-03-05"];
      expect(days.map((day) => f.relativeTime(day, "de"))).toEqual([
        "heute",
        "gestern",
        "2\u00a0Tage",
        "05. März",
      ]);
    },
  );

  it("fits into a sentence", () => {
    const answered = (days: number) =>
      (["de", "en"] as const).map((lang) => f.relativeTime(now - days * 86_400_000, lang, true));
    // The third argument selects the sentence form, which adds words like "vor" or "on" but leaves
    // "gestern" alone.
    expect([1, 2, 7].map(answered)).toEqual([
      ["gestern", "yesterday"],
      ["vor 2\u00a0Tagen", "2\u00a0days ago"],
      ["am 05. März", "on 05 Mar"],
    ]);
  });
});

describe("numbers", () => {
  it.each([
    [1_234_567.891, "1.234.567,891", "1,234,567.891"],
    [-1234.5, "-1.234,5", "-1,234.5"],
    [999, "999", "999"],
    [0.5, "0,5", "0.5"],
  ])("groups %d", (value, german, english) => {
    expect([f.fmtNumber(value, "de"), f.fmtNumber(value, "en")]).toEqual([german, english]);
  });

  it("rounds to the decimals asked for and never groups them", () => {
    const german = (value: number, decimals: number) => f.fmtDezimal(value, decimals, "de");
    // 2.25 is an exact tie and goes up, while 4.35 is stored slightly below and goes down. A small
    // negative keeps its sign.
    expect([german(2.25, 1), german(4.35, 1), german(-0.04, 1), german(1234.5, 1), german(2.5, 0)]).toEqual([
      "2,3",
      "4,3",
      "-0,0",
      "1234,5",
      "3",
    ]);
  });

  it("keeps a value beside its label", () => {
    expect([f.fmtProzent(12.5, "de"), f.fmtProzent(12.5, "en")]).toEqual(["12,5\u00a0%", "12.5%"]);
    // Blank and null parts drop out, but 0 stays, so a plain truthiness filter would fail here.
    expect(f.zusammen("ITN", " ", null, 0, "x ")).toBe("ITN\u00a00\u00a0x");
  });
});
