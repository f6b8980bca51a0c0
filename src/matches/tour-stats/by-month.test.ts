/*
 * Checks how dates become month and year keys and how rows are gathered into runs of the same
 * month.
 */
import { afterEach, expect, test, vi } from "vitest";
import { jahresSchluessel, mitMonatsKoepfen, monatsSchluessel, nachMonat } from "./by-month";

afterEach(() => void vi.unstubAllEnvs());

const same = (value: string | null) => value;

test.each(["Europe/Vienna", "America/New_York"])("a day is in its own month and year in %s", (zone) => {
  // A plain date parsed as UTC midnight would still be 31 December in New York, and so in the
  // wrong month and year.
  vi.stubEnv("TZ", zone);
  expect([monatsSchluessel("2024-01-01"), jahresSchluessel("2024-01-01")]).toEqual(["2024-01", "2024"]);
});

test("a time belongs to the month of the device's calendar", () => {
  expect(monatsSchluessel("2024-12-31T23:30:00Z")).toBe("2025-01");
  expect([null, "", "soon"].map(monatsSchluessel)).toEqual([null, null, null]);
});

test("a month that comes up again begins another run", () => {
  // The position in the key keeps the two runs of March apart, and null and "" share one run
  // without a date.
  const runs = nachMonat(["2024-03-09", "2024-03-01", "2024-04-01", "2024-03-01", null, ""], same);
  expect(runs.map(({ key, monat, datum, zeilen }) => [key, monat, datum, zeilen.length])).toEqual([
    ["2024-03@0", "2024-03", "2024-03-09", 2],
    ["2024-04@1", "2024-04", "2024-04-01", 1],
    ["2024-03@2", "2024-03", "2024-03-01", 1],
    ["ohne@3", null, null, 2],
  ]);
});

test("a flat list has a heading before each month and counts its rows through", () => {
  // Row numbers go on across headings, so the first row of April is z:2.
  const keys = mitMonatsKoepfen(["2024-03-09", "2024-03-01", "2024-04-01"], same).map(({ key }) => key);
  expect(keys).toEqual(["m:2024-03@0", "z:0", "z:1", "m:2024-04@1", "z:2"]);
});
