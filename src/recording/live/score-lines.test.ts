/*
 * Checks how scores and names are turned into short display text, with the scores played from
 * scripts of points.
 */
import { expect, test } from "vitest";
import { scoreAfter } from "@/engine/test-log";
import { badgeOf, nameLines, setCells, setLine } from "./score-lines";

test.each([
  ["break points", "1222", { kind: "break", count: 2 }],
  ["not a game ball", "1112", null],
  ["a set point before a break point", "aaaaa 111 222", { kind: "set", player: "P1" }],
  ["a match point before all else", "aaaaaa aaaaa 111", { kind: "match", count: 3 }],
])("the badge shows %s", (_rule, script, badge) => {
  // Compares only the fields that the case names.
  const shown = badgeOf(scoreAfter(script, { scoring: "no_ad" }));
  if (badge) expect(shown).toMatchObject(badge);
  else expect(shown).toBeNull();
});

test("a set shows its games, its tiebreak beside them, and a match tiebreak its points", () => {
  const state = scoreAfter("ababababab ab 1111111 bbbbbb 112", {
    finalSet: { kind: "match_tiebreak", to: 10 },
  });
  // The script's last points, 112, are P1's 2 and P2's 1 in the match tiebreak and stand where
  // games would.
  expect(setCells(state, "P1")).toEqual([
    { count: 7, tiebreak: 7, isLost: false },
    { count: 0, tiebreak: null, isLost: true },
    { count: 2, tiebreak: null, isLost: false },
  ]);
  expect(setLine(state)).toBe("7:6  0:6  2:1");
});

test.each([
  ["Eva Huber", 9, ["Eva Huber"]],
  ["Maria Anna Oberndorfer", 14, ["Maria Anna", "Oberndorfer"]],
  ["Eva Huber / Ida Kern", 9, ["Eva Huber", "Ida Kern"]],
  ["Eva Oberndorfer / Ida Kern", 9, ["Eva", "Ida"]],
])("the name %s beside %d letters' room", (name, letters, lines) => {
  // In the last case "Eva Oberndorfer" is too long for 9 letters, so both partners shrink to first
  // names, though "Ida Kern" would fit.
  expect(nameLines(name, letters)).toEqual(lines);
});
