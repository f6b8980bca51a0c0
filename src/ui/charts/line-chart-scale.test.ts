/*
 * Pins the geometry of the line chart without drawing anything: value range, positions, runs
 * between gaps, end label, nearest point and path strings. The series are built from plain
 * numbers, with null for a gap.
 */
import { describe, expect, it } from "vitest";
import { kurve, linePath } from "./curve";
import { type ChartPoint, endLabelY, laeufe, lineScale, nearestPoint } from "./line-chart-scale";

/**
 * With no decimals the plot runs from x 30 to 330, so the expected positions are round numbers.
 */
const RAHMEN = { breite: 344, hoehe: 140, decimals: 0, yFloor: 0, yCeil: 100, minSpanne: 8 };
const reihe = (...werte: (number | null)[]): ChartPoint[] => werte.map((value) => ({ value }));

describe("range of values", () => {
  // For two decimals the headroom is half of 0.25: 5.123 - 0.125 = 4.998 is rounded down to 4.99,
  // and 5.255 up to 5.26.
  it.each([
    ["nothing but gaps", [null, null], {}, [0, 100]],
    ["one value again and again", [50, 50], {}, [46, 54]],
    ["two decimals", [5.123, 5.13], { decimals: 2, minSpanne: 0.25 }, [4.99, 5.26]],
    ["values at the ceiling", [96, 100], {}, [92, 100]],
  ])("leaves headroom for %s", (_, werte, rahmen, bereich) => {
    const { yMin, yMax } = lineScale(reihe(...werte), [], { ...RAHMEN, ...rahmen });
    expect([yMin, yMax]).toEqual(bereich);
  });

  // A quarter of the range from 40 to 80 gives 10 of headroom; the gap does not count in the mean
  // of 40, 60 and 80.
  it("covers both series", () => {
    const { yMin, yMax, mittel } = lineScale(reihe(40, null), reihe(60, 80), RAHMEN);
    expect([yMin, yMax, mittel]).toEqual([30, 90, 60]);
  });
});

it("spreads the positions over the plot and centres a single one", () => {
  const drei = lineScale(reihe(1, 2, 3), [], RAHMEN);
  expect([drei.x(0), drei.x(1), drei.x(2)]).toEqual([30, 180, 330]);
  expect(lineScale(reihe(1), [], RAHMEN).x(0)).toBe(180);
});

it("cuts a series at its gaps", () => {
  const punkte = reihe(null, 1, 2, null, 3);
  const skala = lineScale(punkte, [], RAHMEN);
  expect(laeufe(punkte, skala).map((lauf) => lauf.map(({ index }) => index))).toEqual([[1, 2], [4]]);
});

// Smaller numbers lie higher. In the last case the baseline below would be 97, too close to a mean
// line at 90, so the label goes 6 above the top of the fall at 50.
it.each([
  ["above its point", 80, 30, 68],
  ["below a point at the top", 14, 100, 31],
  ["below when it would cover the mean line", 80, 60, 97],
  ["inside the chart", 139, 125, 137],
  ["below the end of a fall", 80, 30, 97, 50],
  ["above the whole fall where the mean line passes below", 80, 90, 44, 50],
])("puts the end label %s", (_, yPunkt, yMittel, hoehe, yTop = yPunkt) => {
  expect(endLabelY(yPunkt, yMittel, 140, yTop)).toBe(hoehe);
});

// 15 is 5 away from both 10 and 20, so the first of them wins.
it("finds the point under a finger, the earlier one in the middle", () => {
  const punkte = [10, 20, 40].map((x, index) => ({ index, x, y: 0 }));
  expect([-50, 15, 16, 999].map((x) => nearestPoint(punkte, x)?.index)).toEqual([0, 0, 1, 2]);
  expect(nearestPoint([], 10)).toBeUndefined();
});

describe("paths", () => {
  const punkte = [
    { x: 0, y: 0 },
    { x: 6, y: 6 },
    { x: 12, y: 0 },
  ];

  it("draws a smooth curve through every point", () => {
    expect(kurve(punkte)).toBe("M0.0,0.0C1.0,1.0 4.0,6.0 6.0,6.0C8.0,6.0 11.0,1.0 12.0,0.0");
  });

  it("has nothing to smooth between two points", () => {
    expect(kurve(punkte.slice(0, 2))).toBe(linePath(punkte.slice(0, 2)));
    expect(linePath(punkte)).toBe("M0.0,0.0L6.0,6.0L12.0,0.0");
  });
});
