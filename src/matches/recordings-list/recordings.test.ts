/*
 * Checks the list of recordings and its cards on made-up matches: which ones a filter and a search
 * find and in what order, which tournament line a card gets, and what its footer and its warning
 * say. The expected texts are German ones from the app's own translations.
 */
import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { Tournament } from "@/store/tournament";
import type { MatchRow } from "@/store/types";
import { aufzeichnungen, type RecordingFilter, recordingCard } from "./recordings";

const finished = (id: string, fields: Partial<MatchRow> = {}) =>
  aMatch({ id, status: "finished", ...fields });

/**
 * Not in the order of their dates, so that the sorting shows: 1, 3 and 2 March must come out as 3,
 * 2, 1. The live and the aborted match belong in no result.
 */
const matches = [
  finished("own", { finished_at: "2025-03-01T10:00:00Z" }),
  finished("retired", { status: "retired", finished_at: "2025-03-03T10:00:00Z" }),
  finished("others", {
    tracker_side: null,
    finished_at: "2025-03-02T10:00:00Z",
    players: [aPlayer("A", "Jürgen Müller"), aPlayer("B", "Carla")],
  }),
  aMatch({ id: "live" }),
  aMatch({ id: "aborted", status: "aborted" }),
];

// A search for a blank counts as none, and "muller " finds Jürgen Müller despite the umlaut and
// the trailing blank. Filter and search must both fit, so "Müller" finds nothing among the user's
// own matches.
test.each<[RecordingFilter, string, string[]]>([
  ["alle", "", ["retired", "others", "own"]],
  ["ich", " ", ["retired", "own"]],
  ["andere", "", ["others"]],
  ["alle", "muller ", ["others"]],
  ["alle", "ANNA", ["retired", "own"]],
  ["ich", "Müller", []],
])("the filter %s with the search %j finds %j", (filter, search, found) =>
  expect(aufzeichnungen(matches, filter, search).map(({ id }) => id)).toEqual(found),
);

/**
 * Its event has no rating system, so in the case with `glta` below the match's own system names
 * the round.
 */
const tournament = { id: "t", name: "Clubcup", events: [{ id: "e" }] } as unknown as Tournament;
const details = { withPoints: new Set(["own"]), turniere: new Map([["t", tournament]]) };
const card = (fields: Partial<MatchRow>) =>
  recordingCard(finished("own", fields), details, (key, params) => translate("de", key, params));

// The id "gone" is not in the map: the name then comes from the match, and if that has none
// either, a general word stands in.
test.each<[Partial<MatchRow>, string | null]>([
  [{}, null],
  [{ tournament: "Maiturnier" }, "Maiturnier"],
  [{ tournament_id: "t", tournament_round: "QF" }, "Clubcup · Viertelfinale"],
  [{ tournament_id: "t", tournament_round: "RR2" }, "Clubcup · Gruppenspiel\u00a02"],
  [
    { tournament_id: "t", tournament_event_id: "e", tournament_round: "CONS", rating_system: "glta" },
    "Clubcup · Consolation",
  ],
  [{ tournament_id: "gone", tournament: "Alter Cup", tournament_round: "CONS" }, "Alter Cup · B-Bewerb"],
  [{ tournament_id: "gone" }, "Turnier"],
])("%j is a match of %s", (fields, line) => expect(card(fields).turnier).toBe(line));

test("a card tells what there is to see, and what the account does not have yet", () => {
  expect(card({ synced: true })).toMatchObject({ fuss: "Mitgeschrieben · Statistik", warnung: null });
  expect(card({ id: "typed", synced: false })).toMatchObject({ fuss: null, warnung: "offen" });
});
