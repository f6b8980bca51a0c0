/*
 * Pins down the rules for showing a win chance: rounding and limits, the choice of band, the
 * filling of the bar and the colours. The last table covers the opacity helper from the theme, on
 * which the band colours rest.
 */
import { describe, expect, it } from "vitest";
import { mitDeckkraft } from "@/ui/theme/translucent";
import {
  SIEGCHANCE_STUFEN,
  segmentFuellung,
  siegchanceAnzeige,
  siegchanceProzent,
  siegchanceStufe,
  stufenFarbe,
} from "./win-chance";

// 0.004 is 0.4 percent and rounds to 0, but is raised to 1; 0.996 rounds to 100 and is lowered to
// 99. 12.5 rounds up to 13.
it.each([
  [0.004, 1],
  [0.996, 99],
  [0.5, 50],
  [0.125, 13],
  [null, null],
  [Number.NaN, null],
  [Number.POSITIVE_INFINITY, null],
])("shows a probability of %s as %s percent", (p, prozent) => {
  expect(siegchanceProzent(p)).toBe(prozent);
});

// Rounding comes before the choice, so 59.5 becomes 60 and falls into the next band instead of
// between two. Values outside the range land in the outer bands.
it.each([
  [-5, "extrem"],
  [19, "extrem"],
  [20, "hart"],
  [59, "offen"],
  [59.5, "gut"],
  [80, "favorit"],
  [120, "favorit"],
  [Number.NaN, "offen"],
])("puts %s percent into the band %s", (prozent, id) => {
  expect(siegchanceStufe(prozent).id).toBe(id);
});

it("shows no band without a chance", () => {
  expect(siegchanceAnzeige(undefined)).toBeNull();
  expect(siegchanceAnzeige(0.8)).toMatchObject({ prozent: 80, stufe: { id: "favorit" } });
});

describe("bar", () => {
  // A segment starts one below its first percent: 50 lies 11 steps above 39 in a band of 20, which
  // gives 0.55. The top band ends at 100, so 99 leaves it at 20 of 21.
  it.each([
    [50, [1, 1, 0.55, 0, 0]],
    [1, [1 / 19, 0, 0, 0, 0]],
    [99, [1, 1, 1, 1, 20 / 21]],
  ])("fills its segments for %s percent", (prozent, fuellungen) => {
    SIEGCHANCE_STUFEN.forEach((stufe, i) => {
      // NaN is close to no number, so a band without an expected value fails here.
      expect(segmentFuellung(stufe, prozent)).toBeCloseTo(fuellungen[i] ?? Number.NaN, 10);
    });
  });

  it("paints a band in its colour at its strength", () => {
    const farben = { error: "#F87171", success: "#4ADE80", tinte: (a: number) => `ink ${a}` };
    const farbe = (prozent: number, faktor?: number) => stufenFarbe(siegchanceStufe(prozent), farben, faktor);
    expect(farbe(90)).toBe("#4ADE80");
    // The factor multiplies the band's own strength, here 1 times 0.22.
    expect(farbe(90, 0.22)).toBe("rgba(74,222,128,0.22)");
    expect(farbe(50)).toBe("ink 0.45");
    expect(farbe(30)).toBe("rgba(248,113,113,0.55)");
  });
});

it.each([
  ["#4ADE80", 0.12, "rgba(74,222,128,0.12)"],
  [" #4ade80 ", 0.5, "rgba(74,222,128,0.5)"],
  ["#4ADE80", 1, "#4ADE80"],
  ["#4ADE80", -0.5, "rgba(74,222,128,0)"],
  ["rgba(1,2,3,0.5)", 0.2, "rgba(1,2,3,0.5)"],
])("mixes %s with the opacity %s", (farbe, deckkraft, ergebnis) => {
  expect(mitDeckkraft(farbe, deckkraft)).toBe(ergebnis);
});
