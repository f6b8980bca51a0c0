/*
 * Tests what is derived from the raw draw rows: the matches and fields of each competition, the
 * matches a player still has to play, and the names of opponents. Rows come from one builder with
 * a complete default match of Ida (NU1) against Eva (NU2), so each case spells out only what
 * differs.
 */
import { expect, test } from "vitest";
import type { OetvDrawMatchRow } from "@/federation/types";
import { aMatch, aPlayer } from "@/store/match-builder";
import { drawShape, openMatchesOf, opponentsOf } from "./draw-data";

const row = (match_key: string, more: Partial<OetvDrawMatchRow> = {}) =>
  ({
    tournament_id: "t",
    match_key,
    competition: "Damen",
    field: "Hauptfeld",
    scheduled: null,
    winner_side: null,
    result: null,
    side1_ids: ["NU1"],
    side1_names: ["Ida"],
    side2_ids: ["NU2"],
    side2_names: ["Eva"],
    ...more,
  }) as OetvDrawMatchRow;

/**
 * The default covers a map lookup that finds nothing, which then reads as an empty list.
 */
const keys = (rows: readonly OetvDrawMatchRow[] = []) => rows.map(({ match_key }) => match_key);

test("placeholders are no matches yet, but they have a place in the field", () => {
  const draw = [
    row("b", { field: " B-Bewerb ", scheduled: "2025-05-11T09:00:00Z" }),
    row("open", { side2_ids: [], side2_names: ["N.N."] }),
    row("played", { result: "6:4 6:4", winner_side: 1, scheduled: "2025-05-09T09:00:00Z" }),
    row("unscheduled"),
    row("mixed", { competition: "Mixed", side1_names: ["unbekannt"], side1_ids: [] }),
  ];
  const data = drawShape(draw);
  // Mixed is missing because its only match has a placeholder on one side.
  expect(data.namen).toEqual(["Damen"]);
  expect(keys(data.byComp.get("Damen"))).toEqual(["b", "played", "unscheduled"]);
  // The match against N.N. is kept here, unlike in byComp. The main draw comes first although the
  // B-Bewerb row leads the input, and the field name loses its outer spaces.
  expect(data.felderJeComp.get("Damen")?.map(([feld, rows]) => [feld, keys(rows)])).toEqual([
    ["Hauptfeld", ["open", "played", "unscheduled"]],
    ["B-Bewerb", ["b"]],
  ]);
});

test("the user's matches to come are all that are neither played nor recorded, also against somebody unknown", () => {
  const pair = { side1_ids: ["NU1", null], side1_names: ["Ida", "Partner wird nachgenannt"] };
  const draw = [
    row("unscheduled"),
    row("mixed", { competition: "Mixed", scheduled: "2025-05-10T12:00:00Z", ...pair }),
    row("final", { scheduled: "2025-05-10T08:00:00Z", side2_ids: [], side2_names: [] }),
    row("recorded", { scheduled: "2025-05-09T09:00:00Z" }),
    row("played", { scheduled: "2025-05-09T09:00:00Z", result: "6:4 6:4", winner_side: 1 }),
    row("yesterday", { scheduled: "2025-05-08T09:00:00Z" }),
    row("others", { side1_ids: ["NU3"] }),
  ];
  // A finished recording tied to the match key. The opponent's name varies, because the key alone
  // does not make it the same match.
  const recorded = (opponent: string) =>
    aMatch({
      status: "finished",
      oetv_tournament_id: "t",
      oetv_match_key: "recorded",
      players: [aPlayer("A", "Ida"), aPlayer("B", opponent)],
    });
  const cup = { name: "Cup", start_date: "2025-05-08", end_date: "2025-05-11" };
  const next = (...matches: ReturnType<typeof recorded>[]) =>
    keys(openMatchesOf("NU1", draw, cup, matches, "2025-05-09"));
  // Today is 9 May: the match of 8 May is dropped even without a result. The one without a time
  // comes first, then 08:00 before 12:00 on the next day.
  expect(next(recorded("Eva"))).toEqual(["unscheduled", "final", "mixed"]);
  // It was recorded before a lucky loser came in.
  expect(next(recorded("Zoë"))).toEqual(["recorded", "unscheduled", "final", "mixed"]);
  expect(openMatchesOf(null, draw, cup, [], "2025-05-09")).toEqual([]);
});

test("only those are named as opponents who are known", () => {
  const pair = { side1_ids: ["NU1", null], side1_names: ["Ida", "N.N."] };
  const names = [row("a", pair), row("b", { side2_names: ["unbekannt"] })].flatMap((one) => [
    opponentsOf(one, "NU1"),
    opponentsOf(one, "NU2"),
  ]);
  // Per row, first as seen by NU1, then by NU2. The placeholder partner is left out next to Ida,
  // and an unknown opponent gives an empty text.
  expect(names).toEqual(["Eva", "Ida", "", "Ida"]);
});
