/*
 * Checks the shared display rules mostly at their edges: blank names, counts that are no numbers,
 * missing values and rows of unequal length.
 */
import { describe, expect, it } from "vitest";
import {
  anteil,
  besuchteReiter,
  duelleStand,
  formFolge,
  initialen,
  kennzahlenSpalten,
  satzReihen,
  scoreboardVorlese,
  verlaufZeigbar,
} from "./display";

// The last name begins with a letter outside the basic plane. Taking `word[0]` would cut it in
// half, so this row holds the code to whole characters.
it.each([
  ["  ", 2, "?"],
  ["first middle last", 2, "FL"],
  ["first middle last", 1, "F"],
  ["solo", 2, "S"],
  ["𝒜da özil", 2, "𝒜Ö"],
] as const)("abbreviates %j with %s letters", (name, anzahl, kuerzel) => {
  expect(initialen(name, anzahl)).toBe(kuerzel);
});

it.each([
  [0, 0, null],
  [3, 1, 0.75],
  [-1, 2, null],
  [Number.NaN, 2, null],
])("gives the share of %s in %s", (a, b, ergebnis) => {
  expect(anteil(a, b)).toBe(ergebnis);
});

it("keeps known results only", () => {
  expect(formFolge([true, "x", false, null, true])).toEqual([true, false, true]);
  // A limit of -1 counts as 0; passed on to `slice`, it would keep all but the last.
  expect(formFolge([true, false], -1)).toEqual([]);
});

// The list is cut before the gaps are filled, so the "4" in fourth place does not move up.
it("fills missing key figures and keeps three", () => {
  const spalten = kennzahlenSpalten([
    { wert: " 5,2 ", label: "ITN" },
    { wert: "  " },
    { wert: null },
    { wert: "4" },
  ]);
  expect(spalten).toEqual([{ wert: "5,2", label: "ITN" }, { wert: "—" }, { wert: "—" }]);
});

it("counts duels in whole numbers", () => {
  expect(duelleStand(2.7, -1)).toEqual({ ich: 2, gegner: 0, gesamt: 2, leer: false });
  expect(duelleStand(Number.NaN, 0).leer).toBe(true);
});

// `toBe` asks for the very same array, so that a caller can tell by identity that nothing changed.
it("keeps the same list while a known tab is shown again", () => {
  const besucht = ["a", "b"];
  expect(besuchteReiter(besucht, "a")).toBe(besucht);
  expect(besuchteReiter(besucht, "c")).toEqual(["a", "b", "c"]);
});

// Zero is a value, null and NaN are not: two remain, one fewer than the default of three.
it("asks for finite values before it shows a trend", () => {
  expect(verlaufZeigbar([{ value: 1 }, { value: null }, { value: Number.NaN }, { value: 0 }])).toBe(false);
  expect(verlaufZeigbar([{ value: 1 }, { value: 0 }], 2)).toBe(true);
});

describe("score board", () => {
  it("gives both rows the same number of sets", () => {
    expect(satzReihen(["6"], ["4", "2"])).toEqual({ oben: ["6", ""], unten: ["4", "2"] });
  });

  // The empty set is left out of the speech, and a row with neither names nor sets gets no colon.
  it("is spoken row by row", () => {
    const worte = { du: "Du", sieger: "Sieger" };
    const oben = { namen: ["A"], du: true, saetze: ["6", "7"], sieger: true };
    const unten = { namen: ["B", "C"], du: false, saetze: ["4", "", "5"], sieger: false };
    expect(scoreboardVorlese([oben, unten], worte)).toBe("A, Du: 6, 7, Sieger. B / C: 4, 5");
    expect(scoreboardVorlese([{ namen: [], du: true, saetze: [], sieger: false }], worte)).toBe("Du");
  });
});
