/*
 * Checks what a win means for the ratings, starting from one singles and one doubles match and
 * changing a field or two for each case.
 */
import { expect, it } from "vitest";
import { aMatch } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { siegergeschichte } from "./winner-story";

const SINGLES: Partial<MatchRow> = {
  match_kind: "itn",
  status: "finished",
  winner_side: "A",
  score_summary: "6:4 6:4",
  itn_a: 5.2,
  itn_b: 6,
};
/**
 * The means are 5.7 and 6.5, as far apart as the 5.2 and 6 of the singles, so the chance is the
 * same 77 %.
 */
const DOUBLES: Partial<MatchRow> = { ...SINGLES, discipline: "doubles", itn_a2: 6.2, itn_b2: 7 };

/**
 * Turns the chance into whole percent and leaves the step as it is; null passes through.
 */
const story = (fields: Partial<MatchRow>) => {
  const found = siegergeschichte(aMatch(fields));
  return found && [Math.round(found.chance * 100), found.bewegung];
};

it.each<[string, Partial<MatchRow>, [number, number] | null]>([
  ["the better player's win", SINGLES, [77, -0.006]],
  ["the upset", { ...SINGLES, winner_side: "B" }, [23, -0.216]],
  ["half in a short format", { ...SINGLES, winner_side: "B", games_per_set: 4 }, [23, -0.108]],
  ["more for an insecure rating", { ...SINGLES, winner_side: "B", itn_secure_b: false }, [23, -0.432]],
  ["no further than the best rating", { ...SINGLES, itn_a: 1.02, itn_b: 1 }, [49, -0.02]],
  ["pairs by their mean", DOUBLES, [77, -0.002]],
  ["nothing for a pair with a rating missing", { ...DOUBLES, itn_b2: null }, null],
  ["nothing without a winner", { ...SINGLES, winner_side: null }, null],
  ["nothing for fun", { ...SINGLES, match_kind: "fun" }, null],
  ["nothing in another rating", { ...SINGLES, rating_system: "lk" }, null],
  ["nothing without play", { ...SINGLES, score_summary: "w.o." }, null],
])("tells %s", (_, fields, expected) => {
  expect(story(fields)).toEqual(expected);
});
