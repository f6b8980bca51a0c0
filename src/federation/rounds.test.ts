/*
 * Checks which round texts are understood, and which text key each round leads to.
 */
import { expect, test } from "vitest";
import { gltaRundenBeschriftung, rundeLesbar, rundenName } from "./rounds";

// Blanks, quotes and a misplaced dot are forgiven. Case is ignored for "g 10" or "KLF" but not
// after a fraction, so "½ f" gives null, as do unknown wordings such as "VF".
test.each([
  ['"G3', { art: "gruppe", n: 3 }],
  ["g 10", { art: "gruppe", n: 10 }],
  ["1R", { art: "runde", n: 1 }],
  ["1 .R", { art: "runde", n: 1 }],
  ["2. R", { art: "runde", n: 2 }],
  ["⅛ F", { art: "achtelfinale" }],
  ["¼F", { art: "viertelfinale" }],
  ["½ F", { art: "halbfinale" }],
  ["½ f", null],
  ["KLF", { art: "kleines_finale" }],
  ['"Finale"', { art: "finale" }],
  ["Playoff 5-8", { art: "playoff", text: "5-8" }],
  ["Playoff", { art: "playoff", text: "" }],
  ["Runde 1", null],
  ["VF", null],
  ["", null],
  [null, null],
])("round %j", (text, runde) => expect(rundeLesbar(text)).toEqual(runde));

test("rounds have a text to look up", () => {
  expect(rundenName("2 .R")).toEqual({ key: "draw.rundeNr", params: { n: "2" } });
  expect(rundenName("klF")).toEqual({ key: "draw.runde_kleines_finale" });
  expect(rundenName("?")).toBeNull();
  // The last 16 share the text of the Achtelfinale; 32 falls back to the numbered one.
  expect(gltaRundenBeschriftung({ art: "letzte", n: 16 })).toEqual({ key: "draw.runde_achtelfinale" });
  expect(gltaRundenBeschriftung({ art: "letzte", n: 32 })).toEqual({
    key: "gw.roundOfN",
    params: { n: "32" },
  });
});
