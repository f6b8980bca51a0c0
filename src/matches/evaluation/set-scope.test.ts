/*
 * Checks how a scope text is turned into a valid one, which statistics that scope picks, how the
 * tabs are labelled and which set counts as the match tiebreak. The cases share one fixture of
 * three sets under rules whose third set is a match tiebreak.
 */
import { expect, test } from "vitest";
import { emptyPlayerStats } from "@/engine/stats";
import { translate } from "@/i18n/translate";
import { matchTiebreakSatzNr, satzReiterOptionen, scopedStats, wirksamerScope } from "./set-scope";

const sides = (pointsWon: number) => ({ P1: { ...emptyPlayerStats(), pointsWon }, P2: emptyPlayerStats() });
/**
 * P1 has as many points in a set as the set's number, so a count of 2 can only come from set 2.
 * The match total of 9 used below matches no set.
 */
const sets = [1, 2, 3].map((setNo) => ({ setNo, perPlayer: sides(setNo) }));
const rules = { final_set_mode: "match_tiebreak", best_of: 3 } as const;

test.each([
  ["2", "2"],
  ["01", "1"],
  ["3", "total"],
  ["-1", "total"],
  ["x", "total"],
  ["", "total"],
])("of three sets, %s means %s", (asked, scope) => expect(wirksamerScope(sets, asked)).toBe(scope));

test("a match of one set has no sets to choose from", () => {
  const one = sets.slice(0, 1);
  // Scope "0" would be the first set with its 1 point, but a single set falls back to the total of
  // 9.
  expect(scopedStats({ perPlayer: sides(9), perSet: one }, "0").P1.pointsWon).toBe(9);
  expect(satzReiterOptionen(one, rules, (key) => key)).toEqual([]);
});

test("the tabs name the match tiebreak", () => {
  const options = satzReiterOptionen(sets, rules, (key, params) => translate("de", key, params));
  expect(options.map(({ label }) => label)).toEqual(["Gesamt", "Satz\u00a01", "Satz\u00a02", "Match-TB"]);
  expect(scopedStats({ perPlayer: sides(9), perSet: sets }, options[2]!.value).P1.pointsWon).toBe(2);
});

test.each([
  [rules, 3],
  [{ ...rules, nur_tiebreaks: true }, null],
  [{ ...rules, final_set_mode: "tiebreak" as const }, null],
  [{ finalTiebreakSetNo: 2 }, 2],
  [{}, null],
  [null, null],
])("the match tiebreak of %o is set %s", (source, setNo) => expect(matchTiebreakSatzNr(source)).toBe(setNo));
