/*
 * Checks which matches a scope lets through and which of them count in the win-loss record and in
 * the list of opponents.
 */
import { expect, test } from "vitest";
import type { MyMatch } from "./my-match";
import { aMyMatch } from "./my-match-builder";
import { filterMatches, opponentsOf, recordOf } from "./scope";

const match = (fields: Partial<MyMatch>) => aMyMatch({ opponents: ["Eva"], ...fields });

test("a fun match is held back by its kind, not by its rating system", () => {
  const matches = [
    match({ source: "glta" }),
    match({ source: "local", kind: "fun", ratingSystem: "glta" }),
    match({ source: "local", kind: "itn" }),
    match({ source: "local", kind: "itn", ratingSystem: "lk" }),
  ];
  // Gives positions in `matches`, so the expectations below name the rows that were kept.
  const kept = (kinds: ("itn" | "fun")[]) =>
    filterMatches(matches, { sources: ["oetv", "local"], kinds, localRatingSystems: ["itn"] }).map((one) =>
      matches.indexOf(one),
    );
  // Row 0 fails on its source and row 3 on its rating system. Row 1 gets in with "fun" although
  // its system "glta" is not in the list.
  expect([kept(["itn"]), kept(["itn", "fun"])]).toEqual([[2], [1, 2]]);
});

const discarded = { before: 5, delta: 0, after: 5, discarded: true };

test("a discarded result is part of no record", () => {
  const matches = [
    match({}),
    match({ won: false, itn: discarded }),
    match({ won: null }),
    match({ walkover: true }),
    match({ source: "local", opponents: ["EVA "] }),
    match({ single: false, opponents: ["Eva", "Ida"] }),
  ];
  // The three wins are the plain match, the recording and the doubles.
  expect(recordOf(matches)).toEqual({ wins: 3, losses: 0, played: 3 });
  // "EVA " joins "Eva" under the spelling met first, and the doubles win is left out.
  expect(opponentsOf(matches)).toEqual([
    { name: "Eva", wins: 2, losses: 0, played: 2, sources: ["oetv", "local"] },
  ]);
});
