/*
 * Checks how rating movements are read out of the rows that each player of a match has. The
 * helpers build such rows and turn the resulting map into a plain object, so a player without a
 * movement is simply missing from it.
 */
import { expect, test } from "vitest";
import { bewegungenAusZeilen, type MovementRow } from "./itn-movements";

const row = (player_id: string, opponent_id: string, fields: Partial<MovementRow> = {}): MovementRow => ({
  player_id,
  opponent_id,
  opponent_partner_id: null,
  played_on: "2025-05-03",
  fed_rank: 5,
  fed_rank_delta: -0.1,
  single: true,
  discarded: false,
  ...fields,
});

const moves = (rows: MovementRow[], own = ["ME"], others = ["NU2"]) =>
  Object.fromEntries(bewegungenAusZeilen(rows, own, others));

test("both players of a match have moved", () =>
  expect(moves([row("ME", "NU2"), row("NU2", "ME", { fed_rank: 6, fed_rank_delta: 0.1 })])).toEqual({
    ME: { vorher: 5, delta: -0.1 },
    NU2: { vorher: 6, delta: 0.1 },
  }));

// NU2 has no row of its own here and therefore no movement.
test("a discarded result moves nobody, but tells the ITN before it", () =>
  expect(moves([row("ME", "NU2", { discarded: true })])).toEqual({ ME: { vorher: 5, delta: null } }));

test.each([
  ["two matches of the same players on one day", [row("ME", "NU2"), row("ME", "NU2")]],
  ["a doubles between them", [row("ME", "NU2", { single: false })]],
  ["a match against somebody else", [row("ME", "NU3")]],
  ["an unrated one", [row("ME", "NU2", { fed_rank: null, fed_rank_delta: null })]],
])("%s says nothing about a match", (_, rows) => expect(moves(rows)).toEqual({}));

// Two players on a side make it a doubles, and the one row names NU2 only as the partner.
test("in doubles either opponent tells the match", () => {
  const rows = [row("ME", "NU3", { opponent_partner_id: "NU2", single: false })];
  expect(moves(rows, ["ME", "NU1"], ["NU2", "NU3"])).toHaveProperty("ME");
});
