/*
 * Sends typed fields through `setsOf` and `winnerOf`, then back through `fieldsOf`, from both
 * sides of the court.
 */
import { expect, test } from "vitest";
import { fieldsOf, setsOf, winnerOf } from "./set-fields";

const fields = (...sets: string[]) =>
  sets.map((set) => {
    const [mine = "", theirs = ""] = set.split(":");
    return { mine, theirs };
  });

// A 7:7 counts as a set but for nobody, so 6:0 and 0:6 leave one each and no winner.
test.each([
  [["6:4", "3:6", ":"], true, ["6:4", "3:6"], null],
  [["6:4", "3:6", "6:2"], true, ["6:4", "3:6", "6:2"], 1],
  // The guests type their own games first.
  [["6:3", "6:4", ":"], false, ["3:6", "4:6"], 2],
  // What follows an unfinished set doesn't count yet.
  [["6:4", ":3", "6:2"], true, ["6:4"], null],
  [["7:7", "6:0", "0:6"], true, ["7:7", "6:0", "0:6"], null],
  [["-1:6", "6:0", ":"], true, [], null],
  [["6:.5", "", ""], true, [], null],
] as const)("%j typed at home: %s", (typed, heim, stored, winner) => {
  const sets = setsOf(fields(...typed), heim);
  expect(sets.map(({ home, guest }) => `${home}:${guest}`)).toEqual(stored);
  expect(winnerOf(sets)).toBe(winner);
  // Whatever was left out comes back as empty fields, which must not add a set.
  const shown = fieldsOf(sets, heim);
  expect(shown).toHaveLength(3);
  expect(setsOf(shown, heim)).toEqual(sets);
});
