/*
 * Checks how matches without a `single` flag are sorted, and how a chosen discipline gives way to
 * what the list holds.
 */
import { expect, test } from "vitest";
import { disziplinenIn, geltendeDisziplin, geltendeWahl, nachDisziplinWahl } from "./discipline";

test("a match that does not say is singles", () => {
  const matches = [{}, { single: null }, { single: true }, { single: false }];
  expect(nachDisziplinWahl(matches, "einzel")).toEqual(matches.slice(0, 3));
  expect(nachDisziplinWahl(matches, "doppel")).toEqual(matches.slice(3));
  expect(nachDisziplinWahl(matches, "alle")).toEqual(matches);
});

test("a list with one discipline is shown in that one", () => {
  const onlySingles = disziplinenIn([{}]);
  const onlyDoubles = disziplinenIn([{ single: false }]);
  expect(geltendeDisziplin("doppel", onlySingles)).toBe("einzel");
  expect(geltendeDisziplin("einzel", onlyDoubles)).toBe("doppel");
  // Neither discipline occurs in an empty list, so the fallback ends at singles.
  expect(geltendeDisziplin("einzel", disziplinenIn([]))).toBe("einzel");
  // `alle` is no discipline and passes through, even with only singles there.
  expect(geltendeWahl("alle", onlySingles)).toBe("alle");
});
