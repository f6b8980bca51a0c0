/*
 * Runs missing, blank, accented and specially lettered names through `foldName` and compares the
 * folded results exactly.
 */
import { expect, test } from "vitest";
import { foldName } from "./fold-name";

test.each([
  [null, ""],
  [undefined, ""],
  ["  \u00a0 ", ""],
  ["  Crème  Brûlée ", "creme brulee"],
  ["ÆØÅ", "aeoa"],
  ["Straße", "strasse"],
  ["ŁÓDKA", "lodka"],
  ["O\u2019Neill-Łuk  2", "o'neill-luk 2"],
])("%j folds to %j", (name, folded) => {
  expect(foldName(name)).toBe(folded);
});
