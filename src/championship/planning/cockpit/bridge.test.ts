/*
 * Tests how the teams of one club book the same players: first the precedence rule on pairs of
 * names, then one list of plans taken through every step. The marks and the view by team are both
 * built from the reservations by player, so a change in that first step shows in the later
 * expectations too.
 */
import { expect, test } from "vitest";
import type { PlanRow } from "../opponents/plan-keys";
import { brueckenStaende, stichtUns, vormerkMarke, vormerkungen } from "./bridge";

// True needs the same age class on both sides and a lower number on the first. Swapping the names
// of the first row therefore gives false.
test.each([
  ["Herren 1", "Herren 2", true],
  ["Herren 2", "Herren 1", false],
  ["Herren 1", "Herren 35 2", false],
  ["Herren 35", "Herren 35 2", false],
  ["Herren 45 1 (4er)", "Herren 45 2", true],
  ["U12 1", "U12 2", false],
])("%s before %s: %s", (team, other, goesFirst) => {
  expect(stichtUns(team, other)).toBe(goesFirst);
});

const us = { fed: "TTV", clubNr: "1", mannschaft: "Herren 2" };
const planned = (mannschaft: string, player_id: string, gegner_mannschaft = "Herren 1"): PlanRow => ({
  ...{ fed: "TTV", club_nr: "1", mannschaft, saison: "Sommer 2027" },
  ...{ gegner_club_nr: "9", gegner_mannschaft, player_id },
});

test("a captain sees who else plans with the own players, and who goes first", () => {
  const plans = [
    planned("Herren 35 1", "a"),
    planned("Herren 3", "b"),
    planned("Herren 1", "b", "Herren 4"),
    planned("Herren 1", "a"),
    planned("Herren 1", "b", "Herren 5"),
    // Our own plan, a stranger, and another club.
    planned("Herren 2", "a"),
    planned("Herren 1", "z"),
    { ...planned("Herren 1", "a"), club_nr: "2" },
  ];
  const reservations = vormerkungen(plans, us, new Set(["a", "b"]));
  // Herren 1 leads for both players because it goes first over our Herren 2, although its rows
  // come later in the plans.
  expect([...reservations].map(([player, of]) => [player, of.map(({ mannschaft }) => mannschaft)])).toEqual([
    ["a", ["Herren 1", "Herren 35 1"]],
    ["b", ["Herren 1", "Herren 3"]],
  ]);
  // The two rows of Herren 1 for b become one reservation with runden 2 and both opponents.
  expect(reservations.get("b")?.[0]).toEqual({
    mannschaft: "Herren 1",
    runden: 2,
    gegner: ["Herren 4", "Herren 5"],
    sticht: true,
  });
  expect(["a", "b", "c"].map((player) => vormerkMarke(reservations.get(player)))).toEqual([
    "Herren 1 ×1",
    "Herren 1 ×2",
    null,
  ]);
  expect(vormerkMarke([{ mannschaft: "Herren 3", runden: 1, gegner: [], sticht: false }])).toBe(null);

  const teams = brueckenStaende(reservations);
  // Player b stands before a with 2 rounds against 1. Herren 35 1 now precedes Herren 3, because
  // this order compares only the numbers 1 and 3 once precedence is equal.
  expect(
    teams.map((team) => [team.mannschaft, team.sticht, team.spieler.map(({ playerId }) => playerId)]),
  ).toEqual([
    ["Herren 1", true, ["b", "a"]],
    ["Herren 35 1", false, ["a"]],
    ["Herren 3", false, ["b"]],
  ]);
});
