/*
 * Checks how typed dates are read and written back, and which stage of the entry period a day
 * falls in. Each stage is worked out from a fixed day, so the tests do not depend on today.
 */
import { expect, test } from "vitest";
import { datumAusEingabe, datumFuerEingabe, type EntryDeadline, fristLage } from "./season-dates";

// 2028 is a leap year and 2027 is not, so 29 February passes only once. Two-digit years and years
// before 2000 are refused.
test.each([
  ["1.2.2026", "2026-02-01"],
  [" 01.02.2026. ", "2026-02-01"],
  ["2026-2-1", "2026-02-01"],
  ["29.02.2028", "2028-02-29"],
  ["29.02.2027", null],
  ["31.04.2026", null],
  ["1.13.2026", null],
  ["0.1.2026", null],
  ["1.2.26", null],
  ["1.2.1999", null],
  ["1 .2.2026", null],
  ["", null],
])("the typed date %j is %s", (typed, date) => {
  expect(datumAusEingabe(typed)).toBe(date);
});

test("a stored date comes back as it is typed", () => {
  expect(datumFuerEingabe("2026-02-01T00:00:00Z")).toBe("01.02.2026");
  expect(datumFuerEingabe(null)).toBe("");
});

const CLOSE = "2026-02-15";
const LATE = "2026-02-25";

// Closing day itself is still "offen" with 0 days left. One day later the late date counts, 9 days
// ahead.
test.each([
  ["2026-02-01", CLOSE, LATE, "offen", CLOSE, 14],
  ["2026-02-15", CLOSE, LATE, "offen", CLOSE, 0],
  ["2026-02-16", CLOSE, LATE, "nachmeldung", LATE, 9],
  ["2026-02-26", CLOSE, LATE, "spaet", null, null],
  ["2026-02-16", CLOSE, null, "spaet", null, null],
  ["2026-02-16", null, LATE, "nachmeldung", LATE, 9],
  ["2026-02-16", null, null, "unbekannt", null, null],
])(
  "on %s, with entries until %s and late ones until %s, the stage is %s",
  (day, close, late, stufe, naechster, tage) => {
    const deadline = { meldeschluss: close, nachmeldefrist: late, nachmeldegebuehr: 30 } as EntryDeadline;
    // The evening hour must not matter, since whole days are counted.
    const stage = fristLage(deadline, new Date(`${day}T20:00:00Z`));
    expect(stage).toEqual({ stufe, naechster, tage, gebuehr: 30, vorlaufTage: null });
  },
);

test("nothing is known without a deadline", () => {
  expect(fristLage(null)).toMatchObject({ stufe: "unbekannt", gebuehr: null, vorlaufTage: null });
});
