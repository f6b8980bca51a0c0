/*
 * Checks how numbers are written and how competition names are read: which count as a league of
 * teams, and what is left of a name for display.
 */
import { expect, test } from "vitest";
import { betrag, bewerbAnzeige, istMannschaft, prozent, zahl } from "./words";

test("numbers have a fixed number of decimals and the separator of the text", () => {
  // 1.005 gives 1,00 because its binary value lies just below it; 0.125 is exact and rounds up.
  expect([zahl(0.125), zahl(1.005), zahl(2.5, 0), zahl(-2.5, 0), zahl(5.8, 3, ".")]).toEqual([
    "0,13",
    "1,00",
    "3",
    "-3",
    "5.800",
  ]);
  expect([betrag(-0.4), prozent(0.125)]).toEqual(["0,40", 13]);
});

test.each([
  [true, ["TL 2", "Herren BL1", "LL-Damen", "LLA Herren", "*** BL 2 ***"]],
  [true, ["Kids Cup", "Jugend Landesmeisterschaft", "OÖ Landesliga", "Senioren-Liga", "Herren B Klasse"]],
  [true, ["3. Klasse West", "Mannschaftsmeisterschaft", "Davis/Fed Cup"]],
  [false, [null, "", "**", "HALLE", "BL 2a", "Turnier der Jugend", "Hallenturnier", "Jugendcup"]],
])("a league of teams: %s", (isLeague, names) => {
  // Collects the names judged wrongly, so that a failure lists them.
  expect(names.filter((name) => istMannschaft(name) !== isLeague)).toEqual([]);
});

// In the last case the bracket holds a digit and is cut, nothing remains, and the name without its
// asterisks is used.
test.each([
  ["Sommercup Wels (U14, 2x) + mixed € 25,-", "Sommercup Wels"],
  ["** Linz Open ** EUR 1.500,-", "Linz Open"],
  ["Stadtmeisterschaft (Halle) ++ B-Turnier", "Stadtmeisterschaft (Halle) B-Turnier"],
  ["*(2024)*", "(2024)"],
])("the name of %s as it is shown", (name, shown) => expect(bewerbAnzeige(name)).toBe(shown));
