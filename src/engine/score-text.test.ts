/*
 * Plays short scripts and compares the resulting score line. The rows cover open and won
 * tiebreaks, match tiebreaks, early ends and head starts.
 */
import { expect, test } from "vitest";
import { initialState } from "./score";
import { formatScore } from "./score-text";
import { scoreAfter, testRules } from "./test-log";
import type { EngineConfig } from "./types";

const SIX_ALL = "ab".repeat(6);
const ONE_SET_ALL = "aaaaaa bbbbbb";
const TIMED = { timeMode: { endRule: "freeze" } } as const;
const MATCH_TIEBREAK = { finalSet: { kind: "match_tiebreak", to: 10 } } as const;

test.each<[string, string, Partial<EngineConfig>]>([
  ["6:0 0:2", "aaaaaabb", {}],
  ["7:6(5) 0:0", `${SIX_ALL}111112222211`, {}],
  ["6:7(3) 0:0", `${SIX_ALL}1112222222`, {}],
  ["6:6(4:3)", `${SIX_ALL}1111222`, {}],
  ["6:0 0:6 [5:4]", `${ONE_SET_ALL}111112222`, MATCH_TIEBREAK],
  ["6:0 0:6 [10:8]", `${ONE_SET_ALL}1111111122222222 11`, MATCH_TIEBREAK],
  ["6:0 2:1*", "aaaaaa aabw", TIMED],
  ["6:0", "aaaaaa w", TIMED],
  ["6:0 0:6 [2:0]*", `${ONE_SET_ALL}11w`, { ...TIMED, ...MATCH_TIEBREAK }],
  ["6:0 2:1 ret.", "aaaaaa aabr", {}],
  ["6:0 ret.", "aaaaaa R", {}],
  ["0:0 ret.", "r", {}],
  ["6:3", "aaa x", { gamesStart: 3 }],
  ["3:3", "", { gamesStart: 3 }],
])("%s", (text, script, changes) => {
  // The same changes go to the replay and to the text, because both depend on the rules. With a
  // head start of 3, "aaa x" wins 6:3 and leaves a new set at 3:3, which must be recognised as
  // empty and left out.
  expect(formatScore(testRules(changes), scoreAfter(script, changes))).toBe(text);
});

test("nothing before the start", () => {
  expect(formatScore(testRules(), initialState(testRules()))).toBe("");
});
