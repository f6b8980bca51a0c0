/*
 * Pins down how group names become readable text and how club names shrink to one word.
 */
import { expect, test } from "vitest";
import { gruppeText, vereinKurz } from "./league-names";

test.each([
  ["LLA 3", "Landesliga A Gruppe 3"],
  ["Herren  Bezirksliga 2", "Bezirksliga Gruppe 2"],
  ["Landesliga Nord", "Landesliga Nord"],
  ["bl3", "Bezirksliga 3"],
  [" Oberes  Play-off ", "Oberes Play-off"],
  ["  ", null],
])("group %s", (name, text) => expect(gruppeText(name, (n) => `Gruppe ${n}`)).toBe(text));

// "TC Nord" has seven characters and stays whole; a name made of numbers alone offers no word to
// pick.
test.each([
  ["TC Nord", "TC Nord"],
  ["TC Grün-Weiß  Rabensteg 1923", "Rabensteg"],
  ["1899 1923 1945", "1899 1923 1945"],
  [null, ""],
])("club %s", (name, short) => expect(vereinKurz(name)).toBe(short));
