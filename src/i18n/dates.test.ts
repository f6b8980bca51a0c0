/*
 * Checks how timestamps, bare dates and typed clock texts become days, times and labels. The first
 * group repeats under three device time zones, since Vienna's times must not depend on the device
 * while a bare date must stay the same day everywhere. The tests after it run in the zone of the
 * test process and cover parsing limits, date ranges and the fallback from a match time to the
 * tournament's dates.
 */
import { afterAll, beforeAll, describe, expect, test } from "vitest";
import { tagPlus } from "@/common/days";
import {
  type DateTexts,
  datumVersalien,
  gltaTerminVersalien,
  gltaUhrzeit24,
  istTagesmarker,
  kalendertagAus,
  kalendertageBis,
  lokalerKalendertag,
  tagVersalien,
  terminOderZeitraum,
  terminVersalien,
  unterzeile,
  verbandsPlatzhalter,
  viennaClock,
  viennaMidnight,
  viennaToday,
  wienerKalendertag,
  wienerZeit,
} from "./dates";
import { fmtWeekdayTime } from "./formats";

const DE: DateTexts = {
  monateKurz: "Jan,Feb,Mär,Apr,Mai,Jun,Jul,Aug,Sep,Okt,Nov,Dez",
  monateLang: "Jänner,Februar,März,April,Mai,Juni,Juli,August,September,Oktober,November,Dezember",
  uhr: "{zeit} Uhr",
};

/** The texts hold non-breaking spaces where a line must not break. */
const plain = (text: string | null) => text?.replaceAll("\u00a0", " ") ?? null;

// Vienna itself, a zone behind UTC and one 14 hours ahead: a slip into device time would move the
// day backwards in one and forwards in the other.
describe.each(["Europe/Vienna", "America/New_York", "Pacific/Kiritimati"])("on a device in %s", (zone) => {
  const before = process.env.TZ;
  // Set in a hook because the body of a describe runs while tests are collected; set there, the
  // last zone would hold for all three groups.
  beforeAll(() => {
    process.env.TZ = zone;
  });
  afterAll(() => {
    process.env.TZ = before;
  });

  // Both sides of each clock change at 01:00 UTC. In March 00:59 + 1 h is 01:59 and 01:00 + 2 h is
  // 03:00; in October 00:59 + 2 h is 02:59 and 01:00 + 1 h is 02:00 again.
  test.each([
    ["2024-03-31T00:59:00Z", 1, 59],
    ["2024-03-31T01:00:00Z", 3, 0],
    ["2024-10-27T00:59:00Z", 2, 59],
    ["2024-10-27T01:00:00Z", 2, 0],
  ])("%s is known in Vienna time", (text, stunde, minute) =>
    expect(wienerZeit(text)).toMatchObject({ stunde, minute }),
  );

  // 21:59 UTC + 2 h in summer and 22:59 UTC + 1 h in winter both give 23:59, so the label leaves
  // the time out.
  test.each([
    ["in summer", "2024-05-03T21:59:00+00:00", "03. MAI"],
    ["in winter", "2024-01-10T22:59:00+00:00", "10. JAN"],
  ])("23:59 in Vienna stands for the Viennese day %s", (_name, text, day) => {
    expect([verbandsPlatzhalter(text), istTagesmarker(text)]).toEqual([true, true]);
    expect(plain(terminVersalien(text, DE))).toBe(day);
  });

  test("a match has the day and the time that Vienna's clocks show", () => {
    // The second crosses into the next year: 23:15 UTC + 1 h is 00:15 on 1 January. The last has
    // no time and comes back as it is.
    const matches = ["2024-05-03T12:30:00Z", "2024-12-31T23:15:00Z", "2024-05-03T21:59:00Z", "2024-05-03"];
    expect(matches.map(viennaClock)).toEqual([
      "2024-05-03T14:30",
      "2025-01-01T00:15",
      "2024-05-03T23:59",
      "2024-05-03",
    ]);
    expect(fmtWeekdayTime(viennaClock(matches[0]), "de")).toBe("Fr., 3. Mai, 14:30");
    expect(plain(terminVersalien(matches[0], DE))).toBe("03. MAI · 14:30 UHR");
    expect(plain(terminVersalien(matches[0], { ...DE, uhr: undefined }))).toBe("03. MAI · 14:30");
  });

  test.each(["2024-03-31", "2024-04-01", "2024-10-27", "2024-10-28"])(
    "%s begins at midnight in Vienna",
    (day) => {
      // The offset is taken two hours before midnight UTC. For 2024-04-01 that is 22:00 UTC on 31
      // March, already summer, so the day begins at 22:00 UTC; for 2024-03-31 it is still winter
      // and the day begins at 23:00 UTC.
      const midnight = viennaMidnight(day);
      expect(viennaClock(midnight.toISOString())).toBe(`${day}T00:00`);
      // One millisecond earlier is still the day before, so this is the day's very first moment.
      expect(viennaToday(new Date(midnight.getTime() - 1))).toBe(tagPlus(day, -1));
    },
  );

  test("a day without a time is that day", () => {
    // JavaScript reads a bare date as midnight UTC, which in New York is still 31 December; the
    // code therefore takes such days from the text.
    expect(lokalerKalendertag("2024-01-01")).toBe("2024-01-01");
    expect(wienerKalendertag("2024-01-01")).toEqual({ jahr: 2024, monat: 1, tag: 1 });
    expect(plain(terminVersalien("2024-01-01", DE))).toBe("01. JAN");
    expect(verbandsPlatzhalter("2024-01-01")).toBe(false);
    expect(plain(tagVersalien("2024-05-03", DE.monateKurz))).toBe("03. MAI 2024");
  });

  test("days are counted from midnight to midnight, also when the clocks change", () => {
    // Month 2 is March, and the time is the device's own. Half an hour before midnight, the next
    // day still counts as 1.
    const lateEvening = new Date(2024, 2, 30, 23, 30);
    const days = ["2024-03-29", "2024-03-30", "2024-03-31", "2024-11-04", "soon", null].map((day) =>
      kalendertageBis(day, lateEvening),
    );
    expect(days).toEqual([-1, 0, 1, 219, null, null]);
  });
});

test("only 23:59 in Vienna says that the time is open", () => {
  // Seconds are ignored; only hour and minute decide.
  expect(istTagesmarker("2024-05-03T21:59:30Z")).toBe(true);
  expect([null, "soon", "2024-05-03", "2024-05-03T21:58:00Z"].some(istTagesmarker)).toBe(false);
});

test("what is no date has no day", () => {
  expect(["", "soon", "2024-13-01", "2024-00-10", null].map(kalendertagAus)).toEqual(Array(5).fill(null));
  // The day is checked against 31 whatever the month, so this one passes as written.
  expect(kalendertagAus("2024-02-30")).toEqual({ jahr: 2024, monat: 2, tag: 30 });
});

// An end on or before the start gives a single day. Otherwise the parts that both ends share,
// month or year, are written once; without a start there is no text.
test.each([
  ["2024-05-03", null, "3. MAI 2024"],
  ["2024-05-03", "2024-05-03", "3. MAI 2024"],
  ["2024-05-03", "2024-05-01", "3. MAI 2024"],
  ["2024-05-03", "2024-05-05", "3.–5. MAI 2024"],
  ["2024-04-30", "2024-05-02", "30. APRIL – 2. MAI 2024"],
  ["2024-12-30", "2025-01-02", "30. DEZEMBER 2024 – 2. JÄNNER 2025"],
  [null, "2025-01-02", null],
])("from %s to %s", (von, bis, text) => expect(plain(datumVersalien(von, bis, DE.monateLang))).toBe(text));

// Twelve counts as 0 before PM adds 12: 12:30 AM is 00:30 and 12:30 pm is 12:30. "13:00 PM" fits
// neither the 24-hour nor the 12-hour pattern.
test.each([
  ["9:05", "09:05"],
  ["23:59", "23:59"],
  ["24:00", null],
  ["12:30 AM", "00:30"],
  ["12:30 pm", "12:30"],
  ["1:15 p.m.", "13:15"],
  ["13:00 PM", null],
  ["after lunch", null],
  [null, null],
])("clock text %s", (text, time) => expect(gltaUhrzeit24(text)).toBe(time));

// Text that cannot be read as a time is shown in capitals without the clock template; a blank one
// leaves the day alone.
test("a GLTA fixture keeps a time that is none", () => {
  expect(plain(gltaTerminVersalien("2024-05-03", "1:15 PM", DE))).toBe("03. MAI · 13:15 UHR");
  expect(plain(gltaTerminVersalien("2024-05-03", "not before 9", DE))).toBe("03. MAI · NOT BEFORE 9");
  expect(plain(gltaTerminVersalien("2024-05-03", " ", DE))).toBe("03. MAI");
});

test("a match without a day shows when the tournament is", () => {
  // No day means no match label, so the tournament's start steps in, with the long month name.
  const open = { welt: "glta", ansetzung: null, turnierVon: "2024-05-03" } as const;
  expect(terminOderZeitraum(open, DE)).toEqual({ art: "zeitraum", text: "3.\u00a0MAI\u00a02024" });
  expect(terminOderZeitraum({ welt: "oetv", ansetzung: null }, DE)).toEqual({ art: "offen" });
});

test("a sub-line joins what there is", () => {
  // Each part is trimmed first, and empty ones leave no separator behind.
  expect(unterzeile(null, " ", " Linz ", "Sand")).toBe("Linz · Sand");
});
