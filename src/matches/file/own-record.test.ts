/*
 * Checks two ways to the user's own recording: choosing the best one among many for a draw match,
 * and confirming one that a link already names. Both start from a finished recording by "me" that
 * is bound to the anchor, and each case changes the fields that matter to it.
 */
import { expect, test } from "vitest";
import { paarungAusMatch } from "@/draw-matches/pairing";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { akteHinweisPasst, eigeneLokaleZeile } from "./own-record";

const anchor = { world: "itn", tournamentId: "t", matchKey: "d" } as const;

const recording = (id: string, fields: Partial<MatchRow> = {}) =>
  aMatch({
    id,
    status: "finished",
    tracker_profile_id: "me",
    oetv_tournament_id: "t",
    oetv_match_key: "d",
    finished_at: "2025-05-03T10:00:00.000Z",
    ...fields,
  });

/**
 * The draw pairs Berta with Anna, so a recording of Anna against Carla belongs to an earlier
 * pairing.
 */
const drawn = paarungAusMatch({ players: [aPlayer("A", "Berta"), aPlayer("B", "Anna")] });

test("the own recording is the best ended one of this match", () => {
  const best = (...matches: MatchRow[]) => eigeneLokaleZeile(matches, anchor, "me", drawn)?.id;
  // Each of these fails a different check: not ended, another recorder, no side of the user,
  // another match key, other players.
  const strangers = [
    recording("live", { status: "live" }),
    recording("hers", { tracker_profile_id: "she" }),
    recording("for others", { tracker_side: null }),
    recording("other match", { oetv_match_key: "e" }),
    recording("earlier draw", { players: [aPlayer("A", "Anna"), aPlayer("B", "Carla")] }),
  ];
  const later = { finished_at: "2025-05-03T12:00:00.000Z" };
  expect(best(...strangers)).toBeUndefined();
  // The aborted match is two hours later but loses, because the kind of ending is compared before
  // the time.
  expect(
    best(
      ...strangers,
      recording("aborted", { status: "aborted", ...later }),
      recording("retired", { status: "retired" }),
    ),
  ).toBe("retired");
  // Both finished matches rank alike, so the time decides: 12:00 goes before 10:00.
  expect(
    best(recording("first"), recording("second", later), recording("retired", { status: "retired" })),
  ).toBe("second");
  expect(eigeneLokaleZeile([recording("m")], anchor, null, drawn)).toBeNull();
});

// Counted from 3 May, a recording on 9 May still fits. 22:30 UTC on that day is already 00:30 on
// 10 May in Vienna, and that is too late. Opponents must agree as a whole set, and two empty sets
// do not count as equal.
test.each<[string, Partial<MatchRow>, string[], boolean]>([
  ["the same opponent", {}, ["BERTA"], true],
  ["a day six days later", { finished_at: "2025-05-09T10:00:00.000Z" }, ["Berta"], true],
  ["the day after that", { finished_at: "2025-05-09T22:30:00.000Z" }, ["Berta"], false],
  ["one opponent more", {}, ["Berta", "Carla"], false],
  ["no opponent at all", { players: [aPlayer("A", "Anna")] }, [], false],
  ["a match that goes on", { status: "live" }, ["Berta"], false],
])("a link to a recording with %s", (_, fields, gegner, fits) =>
  expect(akteHinweisPasst(recording("m", fields), "me", { playedOn: "2025-05-03", gegner })).toBe(fits),
);
