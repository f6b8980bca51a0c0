/*
 * Checks the edges of the chart's scale, where the best value counts towards the range of ratings.
 */
import { expect, it } from "vitest";
import { zoneScale } from "./zone-scale";

const punkt = (datum: string, itn: number) => ({ datum, itn });

it("spans whole ratings around the curve and its best value", () => {
  const punkte = [punkt("2020-01-01", 6.4), punkt("2022-01-01", 5.12)];
  // 4.95 - 0.2 goes down to 4 and 6.4 + 0.2 up to 7. Each band is named after its lower number.
  const { bands, x, y } = zoneScale({ punkte, best: punkt("2021-01-01", 4.95) }, 190);
  expect(bands.map(({ wert }) => wert)).toEqual([6, 5, 4]);
  expect([y(7), y(4)]).toEqual([6, 162]);
  expect([x("2020-01-01"), x("2022-01-01")]).toEqual([34, 310]);
});

it("puts two ratings of one day on the same spot", () => {
  const punkte = [punkt("2020-01-01", 6.4), punkt("2020-01-01", 6.1)];
  // The time between the points is 0, so the scale divides by 1 instead.
  const { x } = zoneScale({ punkte, best: punkte[1]! }, 190);
  expect(x("2020-01-01")).toBe(34);
});
