/*
 * Checks when names are shortened to first names and when they stay whole.
 */
import { expect, test } from "vitest";
import { duellNamen, vorname } from "./first-names";

// "Eva" and "eva" count as equal, so both names stay full, as they do when one is missing.
test.each([
  ["Eva Huber", "Ida Egger", "Eva", "Ida"],
  ["Eva Huber", "eva Egger", "Eva Huber", "eva Egger"],
  [" Eva Huber ", "", "Eva Huber", ""],
])("%j and %j are called %j and %j", (own, opponent, ich, gegner) => {
  expect(duellNamen(own, opponent)).toEqual({ ich, gegner });
});

test("a pair has no first name", () => {
  expect(vorname("Eva Huber / Ida Egger")).toBe("Eva Huber / Ida Egger");
  expect(vorname(" Eva Maria Huber")).toBe("Eva");
});
