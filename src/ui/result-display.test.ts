/*
 * Checks how set texts are spaced and which colour an ITN change gets.
 */
import { expect, it } from "vitest";
import { itnDeltaKlasse, itnDeltaStil, satzLuft } from "./result-display";

it.each([
  ["  6:4   6:3 ", "6:4\u20026:3"],
  ["w.o.", "w.o."],
  ["  ", null],
  [null, null],
])("spaces the sets of %j", (ergebnis, text) => {
  // Outer blanks vanish and inner runs become one en space; a text of blanks alone gives null.
  expect(satzLuft(ergebnis)).toBe(text);
});

it("paints a falling ITN as success", () => {
  const farben = { success: "green", error: "red" };
  expect(itnDeltaStil(-0.1, farben)).toEqual({ color: "green" });
  expect(itnDeltaStil(0.1, farben)).toEqual({ color: "red" });
  // Without a direction there is neither colour nor class.
  for (const nichts of [0, null, undefined, Number.NaN]) {
    expect(itnDeltaStil(nichts, farben)).toBeUndefined();
    expect(itnDeltaKlasse(nichts)).toBe("");
  }
});
