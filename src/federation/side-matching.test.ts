/*
 * Checks how names of one draw are compared, how federation numbers are matched to them, and how
 * GLTA rounds are read.
 */
import { expect, test } from "vitest";
import { eigeneSeite, gleicheSeite, gltaRundeAus, nummernZuNamen, seiteHat } from "./side-matching";

test("a side knows its players in any spelling", () => {
  const side = [" Zoë  Maier", null, "Jan Łuk"];
  expect(seiteHat(side, "zoe maier ")).toBe(true);
  // "ł" is a letter of its own, not an accented "l", so it is not flattened.
  expect(seiteHat(side, "Jan Luk")).toBe(false);
  expect(seiteHat(side, "")).toBe(false);
  expect(eigeneSeite(side, "Zoe Maier")).toEqual(["Jan Łuk"]);
  expect(eigeneSeite(side, "Eva")).toEqual([]);
});

test("two sides are the same people in any order", () => {
  expect(gleicheSeite([" Anna  Huber ", "Eva"], ["eva", "anna huber"])).toBe(true);
  expect(gleicheSeite(["Eva"], ["Eva", "Anna"])).toBe(false);
  // Both sides come down to no names at all, which does not make them the same people.
  expect(gleicheSeite([], [" "])).toBe(false);
});

test("a number belongs to a name only where nobody else has it", () => {
  const names = ["Eva", "Anna", "Mia", "", "Zoë"];
  const listed = ["Anna", "anna", "Eva", "", "Zoe"];
  // Only Eva gets a number: Anna is listed twice, Mia not at all, a blank name matches nobody, and
  // Zoë's number is empty.
  expect(nummernZuNamen(names, listed, ["1", "2", " 3 ", "4", ""])).toEqual(["3", null, null, null, null]);
});

test("GLTA rounds", () => {
  expect([" R3 ", "r3", "Round 3", null].map(gltaRundeAus)).toEqual([3, null, null, null]);
});
