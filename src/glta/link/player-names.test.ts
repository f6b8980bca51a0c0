/*
 * Pins how a full name is split and which spellings are looked up: the typed one first, then the
 * plain one, without repeats or empty forms.
 */
import { expect, test } from "vitest";
import { namensVarianten, nameTeilen } from "./player-names";

// "Anna Maria Berg" comes out once, because its plain form equals the typed one.
test.each([
  ["Łukasz", "Żółć", ["Łukasz Żółć", "Lukasz Zolc"]],
  ["Jürgen", "Groß", ["Jürgen Groß", "Jurgen Gross"]],
  ["Sean", "O’Hara", ["Sean O’Hara", "Sean O'Hara"]],
  ["  Anna   Maria ", " Berg ", ["Anna Maria Berg"]],
  ["", "Berg", ["Berg"]],
  [" ", "", []],
])("%j %j is looked up as %j", (vorname, nachname, names) => {
  expect(namensVarianten(vorname, nachname)).toEqual(names);
});

test("a full name is split before its last word", () => {
  expect(nameTeilen(" Anna  Maria Berg ")).toEqual({ vorname: "Anna Maria", nachname: "Berg" });
  expect(nameTeilen("Berg")).toEqual({ vorname: "", nachname: "Berg" });
  expect(nameTeilen(" ")).toEqual({ vorname: "", nachname: "" });
});
