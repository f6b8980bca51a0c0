/*
 * Checks how teamsByClub orders the clubs, and the teams within a club, when the names come in
 * mixed up.
 */
import { expect, test } from "vitest";
import { teamsByClub } from "./club-teams";
import type { MyTeamRow } from "./teams";

test("a club's teams stand by class and age, women first, and what can't be read last", () => {
  const names = ["Gemischt", "Herren 35", "Damen 35", "Herren 2", "Herren 1", "Damen", "Herren 45"];
  const team = (name: string, club_name: string | null) => ({ name, club_name, club_nr: "77" }) as MyTeamRow;
  const clubs = teamsByClub([
    ...names.map((name) => team(name, "TC Wald")),
    team("Damen", "TC Au"),
    team("Damen", null),
  ]);
  // The team without a club name stands under its club number, "77", and digits sort before
  // letters.
  expect(clubs.map(({ club }) => club)).toEqual(["77", "TC Au", "TC Wald"]);
  expect(clubs[2]?.teams.map(({ name }) => name)).toEqual([
    "Damen",
    "Herren 1",
    "Herren 2",
    "Damen 35",
    "Herren 35",
    "Herren 45",
    "Gemischt",
  ]);
});
