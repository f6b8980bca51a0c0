/*
 * Checks how recorded matches turn into results of an event, how a corrected match replaces its
 * result, and what matches do to the ITN. Events come from `aGroup`, whose text lists the results
 * so far, such as "RR1-" for a lost first round. The correction is also sent through the merge of
 * two versions of the tournament, as a replaced result must not return that way.
 */
import { expect, test } from "vitest";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { Tournament, TournamentEvent, TournamentResult } from "@/store/tournament";
import type { MatchRow } from "@/store/types";
import { mergeTournaments } from "@/sync/merge-tournaments";
import { aGroup } from "../event-builder";
import { adoptFinishedMatches, corrected, correctedOutcome } from "./adopt-matches";
import { itnSum } from "./itn-sum";

const recorded = (fields: Partial<MatchRow> = {}): MatchRow =>
  aMatch({
    status: "finished",
    winner_side: "A",
    score_summary: "6:4 6:4",
    tournament_event_id: "e",
    tournament_round: "RR1",
    ...fields,
  });

/**
 * Writes each result as round, sign and match id, for instance "RR1+newer". An empty list also
 * stands for null from `adoptFinishedMatches`, when nothing was adopted; results that the event
 * had before are not in it then.
 */
function adopted(event: TournamentEvent, ...matches: MatchRow[]): string[] {
  const tournament = { events: [event] } as Tournament;
  const results = adoptFinishedMatches(tournament, matches, "me")?.events[0]?.results ?? [];
  return results.map(({ round, won, match_id }) => `${round}${won ? "+" : "-"}${match_id ?? ""}`);
}

test("a recorded match becomes the result of a round that has none", () => {
  const newer = recorded({ id: "newer" });
  expect(adopted(aGroup(""), newer, recorded({ id: "older" }))).toEqual(["RR1+newer"]);
  expect(adopted(aGroup("RR1-"), newer)).toEqual([]);
  expect(adopted(aGroup("RR1-"), recorded({ tournament_round: "RR2", tracker_side: "B" }))).toEqual([
    "RR1-",
    "RR2-match",
  ]);
  // The match already gave the result of RR2, so it does not count a second time for RR1, the
  // round that it names itself.
  const moved = aGroup("", { results: [{ round: "RR2", won: true, match_id: "newer" }] });
  expect(adopted(moved, newer)).toEqual([]);
  expect(adopted(aGroup("", { removed: ["newer"] }), newer)).toEqual([]);
});

test("a match that was corrected gives its result anew with a tap, and the old one comes back from no device", () => {
  const match = recorded({ winner_side: "B" });
  const before = adoptFinishedMatches({ events: [aGroup("")] } as Tournament, [match], "me") as Tournament;
  const [event] = before.events as [TournamentEvent];
  const [old] = event.results as [TournamentResult];
  expect(correctedOutcome(event, old, match)).toBeNull();

  // The winner changes after the adoption. Nothing is replaced unasked: the new outcome is merely
  // offered, and only while the event is not booked and the match is finished.
  const now = { ...match, winner_side: "A" } as const;
  expect(adoptFinishedMatches(before, [now], "me")).toBeNull();
  expect(correctedOutcome(event, old, now)).toMatchObject({ won: true });
  expect(correctedOutcome({ ...event, booked: true }, old, now)).toBeNull();
  expect(correctedOutcome(event, old, { ...now, status: "live" })).toBeNull();

  // Applied twice to the same event below, as if two devices had made the correction
  // independently. Each merge has to end with a single won result, even where one side still holds
  // the old one.
  const correct = corrected("match", now, "me");
  const [after, onOther] = [correct(event), correct(event)].map((one) => ({ ...before, events: [one] }));
  for (const [local, backup] of [
    [after, before],
    [before, after],
    [after, onOther],
  ] as [Tournament, Tournament][]) {
    const merged = mergeTournaments(local, backup);
    expect(merged.events[0]?.results).toMatchObject([{ round: "RR1", won: true, match_id: "match" }]);
    expect(adoptFinishedMatches(merged, [match, now], "me")).toBeNull();
    // Tapped on a screen that does not show it yet.
    expect(merged.events.map(correct)).toEqual(merged.events);
  }
  const booked = { ...event, booked: true };
  // `toBe` asks for the very same object: a booked event is handed back untouched.
  expect(correct(booked)).toBe(booked);
});

test.each<[string, Partial<MatchRow>]>([
  ["goes on", { status: "live" }],
  ["was abandoned", { status: "aborted" }],
  ["has no winner", { winner_side: null }],
  ["has no round", { tournament_round: undefined }],
  ["belongs elsewhere", { tournament_event_id: "other" }],
  ["was recorded for nobody of the tournament", { tracker_side: null }],
])("a match that %s is no result", (_, fields) => expect(adopted(aGroup(""), recorded(fields))).toEqual([]));

test("in an event that somebody else plays, side A is theirs", () => {
  const event = aGroup("", { participant_name: "Anna" });
  const next = adoptFinishedMatches(
    { events: [event] } as Tournament,
    [recorded({ tracker_side: null })],
    null,
  );
  expect(next?.events[0]?.results).toMatchObject([{ won: true, opponent: "Berta", score: "6:4 6:4" }]);
});

/**
 * ITN 5 plays against 5.5, and a lower ITN is the better one. The favourite therefore improves by
 * just 0.016 with a win, but drops by 0.172 with a defeat.
 */
const rated = { best_of: 3, games_per_set: 6, tiebreak_at: 6, itn_a: 5, itn_b: 5.5 } as const;
const pairs = {
  ...rated,
  discipline: "doubles",
  players: [aPlayer("A", "Anna"), aPlayer("A", "Eva"), aPlayer("B", "Berta"), aPlayer("B", "Ida")],
} as const;

test.each<[string, Partial<MatchRow>, number | null]>([
  ["won", rated, -0.016],
  ["lost", { ...rated, winner_side: "B" }, 0.172],
  ["recorded for somebody else", { ...rated, tracker_side: null }, null],
  ["without an ITN", { ...rated, itn_b: null }, null],
  ["a doubles without everybody's ITN", { ...pairs, players: [...pairs.players], itn_a2: 5 }, null],
])("a match that was %s changes the ITN by %s", (_, fields, delta) => {
  // The result only ties the match to the event. It says won in the lost case too, because the sum
  // reads the winner from the match.
  const event = aGroup("", {
    rating_system: "itn",
    results: [{ round: "RR1", won: true, match_id: "match" }],
  });
  expect(itnSum(event, [recorded(fields)])).toEqual(delta === null ? null : { matches: 1, delta });
});
