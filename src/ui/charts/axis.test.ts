/*
 * Pins down how chart dates become month names, where those names stand under the plot, and how
 * labels and insets are chosen. The marker cases go through a small helper that turns each mark
 * into a pair of name and fraction, rounded to four places so that the expected values stay
 * readable.
 */
import { describe, expect, it } from "vitest";
import { achsenAuswahl, achsenEinzug, achsenMarken, achsenMonate } from "./axis";

const MONATE = "Jan, Feb, Mär, Apr, Mai, Jun, Jul, Aug, Sep, Okt, Nov, Dez";

describe("achsenMonate", () => {
  // The Vienna case is 01:30 on 1 April there, although still March in UTC. Unreadable entries are
  // dropped rather than failing the whole list.
  it.each([
    ["through the turn of the year", ["2024-11-03", "2025-02"], ["Nov", "Dez", "Jan", "Feb"]],
    ["in Vienna for a point in time", ["2024-03-31T23:30:00Z"], ["Apr"]],
    ["for readable dates only", ["2024-13-01", "31.03.2024", null, new Date(Number.NaN)], []],
    ["for dates of the device", [new Date(2024, 0, 31)], ["Jan"]],
  ])("names the months %s", (_, daten, namen) => {
    expect(achsenMonate(daten, MONATE)).toEqual(namen);
  });
});

describe("achsenMarken", () => {
  const marken = (daten: string[], optionen?: Parameters<typeof achsenMarken>[2]) =>
    achsenMarken(daten, MONATE, optionen).map(({ label, anteil }) => [label, Number(anteil.toFixed(4))]);
  const jahr = Array.from({ length: 12 }, (_, i) => `2025-${String(i + 1).padStart(2, "0")}-15`);

  it("spreads the months of a year", () => {
    // 1 April lies 17 of the 31 days between the third and fourth points, so (2 + 17/31) / 11
    // gives 0.2317. October is kept at first, then makes way for December because four names are
    // the limit.
    expect(marken(jahr)).toEqual([
      ["Jan", 0],
      ["Apr", 0.2317],
      ["Jul", 0.503],
      ["Dez", 0.9576],
    ]);
  });

  it.each([
    ["one value", ["2025-05-02"], [["Mai", 0.5]]],
    ["values of one month", ["2025-05-02", "2025-05-09"], [["Mai", 0]]],
    [
      "the turn of a month",
      ["2025-01-31", "2025-02-01"],
      [
        ["Jan", 0],
        ["Feb", 1],
      ],
    ],
    ["nothing readable", ["x"], []],
  ])("marks %s", (_, daten, erwartet) => {
    expect(marken(daten)).toEqual(erwartet);
  });

  it("keeps the first month when only one fits", () => {
    expect(marken(jahr, { max: 1 })).toEqual([["Jan", 0]]);
  });
});

it("picks labels evenly, first and last included", () => {
  const labels = Array.from({ length: 12 }, (_, i) => i + 1);
  // The places are k * 11 / 3 rounded, so 0, 4, 7 and 11.
  expect(achsenAuswahl(labels)).toEqual([1, 5, 8, 12]);
  expect(achsenAuswahl(labels, 1)).toEqual([1]);
  expect(achsenAuswahl([1, 2])).toEqual([1, 2]);
});

it("leaves room for longer value labels", () => {
  expect(achsenEinzug(0)).toEqual({ links: 30, rechts: 14 });
  expect(achsenEinzug(2)).toEqual({ links: 38, rechts: 14 });
});
