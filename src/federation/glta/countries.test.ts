/*
 * Runs both lookups on untidy input: extra spaces, mixed case, entries missing from the tables,
 * and null.
 */
import { expect, test } from "vitest";
import { continentOf, flaggeAusIoc } from "./countries";

test("Olympic codes become flags", () => {
  expect([" ger ", "KOS", "SUI", "NIR", "", null].map(flaggeAusIoc)).toEqual([
    "🇩🇪",
    "🇽🇰",
    "🇨🇭",
    null,
    null,
    null,
  ]);
  // These flags are tag sequences, not pairs of regional letters.
  expect(["ENG", "WAL"].map(flaggeAusIoc)).toEqual(["🏴󠁧󠁢󠁥󠁮󠁧󠁿", "🏴󠁧󠁢󠁷󠁬󠁳󠁿"]);
});

test("tournament countries lie on continents", () => {
  expect([" Austria ", "U.S.A.", "south africa", "Kenya", "", null].map(continentOf)).toEqual([
    "europe",
    "northamerica",
    "africa",
    null,
    null,
    null,
  ]);
});
