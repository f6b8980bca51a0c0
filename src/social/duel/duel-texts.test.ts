/*
 * Pins down how names and scores are fitted onto a small tile, including where they break into two
 * lines.
 */
import { expect, test } from "vitest";
import { kurzName, nameLines, scoreLines, scoreZeile } from "./duel-texts";

// Up to 13 characters stay as they are; "Valentin Oberhuber" has 18 and is shortened. A single
// word stays whole, and each name of a pair is judged separately.
test.each([
  ["Mia Berger", "Mia Berger"],
  ["Valentin Oberhuber", "V. Oberhuber"],
  ["Anna Maria Wiesinger", "A. Wiesinger"],
  ["Langthalerhofer", "Langthalerhofer"],
  ["Karl Huber jun.", "K. Huber jun."],
  ["Maximilian Huber 2", "M. Huber 2"],
  ["Hans von der Weiden", "H. von der Weiden"],
  ["Valentin Oberhuber / Mia Berger", "V. Oberhuber / Mia Berger"],
])("%s is %s on a small tile", (name, short) => {
  expect(kurzName(name)).toBe(short);
});

test("two names have two lines each where one of them is long", () => {
  expect(nameLines("Mia Berger", "Valentin Oberhuber")).toEqual([["Mia Berger"], ["V. Oberhuber"]]);
  // "D. Gschwandtner" still has 15 characters, so both names are split, and "Mia" gets a blank
  // second line to keep the heights equal.
  expect(nameLines("Mia", "Dominik Gschwandtner")).toEqual([
    ["Mia", "\u00a0"],
    ["Dominik", "Gschwandtner"],
  ]);
});

test.each([
  ["6:4 7:6(5)", "6:4\u20027:6(5)"],
  ["6:4 7:6(7:5) [10:8] ret.", "6:4\u20027:6(7:5)\u200210:8\u2002ret."],
  [" w.o. ", "w.o."],
  [" ", null],
])("%s", (summary, line) => {
  expect(scoreZeile(summary)).toBe(line);
});

// Breaking takes more than 13 characters and more than two sets: the first has 12, the last 15
// with three sets.
test.each([
  ["6:4 3:6 10:8", 1],
  ["7:6(7:5) 6:4", 1],
  ["7:6(5) 3:6 11:9", 2],
])("%s stands on %i lines", (summary, lines) => {
  const score = scoreZeile(summary)!;
  expect(scoreLines(score)).toHaveLength(lines);
  expect(scoreLines(score).join("\u2002")).toBe(score);
});
