/*
 * Checks the keys that stand for teams and what is built on them: the plan by opponent, the number
 * of meetings per player and the outlook of a group. The cases build plain rows and compare
 * results together with their order.
 */
import { expect, test } from "vitest";
import {
  alsPlanMannschaft,
  einsatzVerteilung,
  gleicheMannschaft,
  gruppenAusblick,
  mannschaftsSchluessel,
  type PlanRow,
  planNachGegnern,
  teamOfKey,
  zuKurzGekommen,
} from "./plan-keys";

test("a team is itself in every season, whatever its club is called and its name holds", () => {
  const row = { fed: "TTV", club_nr: "123", name: "Herren 45/1", club_name: null };
  const team = alsPlanMannschaft(row);
  expect(mannschaftsSchluessel(team)).toBe("TTV/123/Herren 45/1");
  expect(gleicheMannschaft(team, alsPlanMannschaft({ ...row, club_name: "TC Nord" }))).toBe(true);
  expect(teamOfKey(mannschaftsSchluessel(team))).toEqual(team);
});

test("planned players keep their order, opponent by opponent", () => {
  const row = (gegner_club_nr: string, player_id: string): PlanRow => ({
    ...{ fed: "TTV", club_nr: "1", mannschaft: "Herren 1", saison: "Sommer 2027" },
    ...{ gegner_club_nr, gegner_mannschaft: "Herren 1", player_id },
  });
  // The second "a" against the same opponent stays, because grouping does not remove duplicates.
  const plan = planNachGegnern([row("2", "b"), row("3", "a"), row("2", "a"), row("2", "a")]);
  expect([...plan]).toEqual([
    ["TTV/2/Herren 1", ["b", "a", "a"]],
    ["TTV/3/Herren 1", ["a"]],
  ]);
  const planned = einsatzVerteilung([row("2", "a"), row("3", "b"), row("3", "a")]);
  // Nobody planned c or d, so both count as 0 and their ids decide; b has one meeting and a has
  // two.
  expect(zuKurzGekommen(["b", "a", "d", "c"], planned)).toEqual(["c", "d", "b", "a"]);
});

test.each([
  ["the first and the last leave", [2, 1, 3], "bleibt, steigt auf, steigt ab"],
  ["nobody is promoted alone", [1, 1, 3, 4], "bleibt, bleibt, bleibt, steigt ab"],
  ["two teams are no group", [1, 2], "bleibt, bleibt"],
  ["the table is not complete", [1, null, 3], "bleibt, bleibt, bleibt"],
])("%s", (_rule, ranks, outlook) => {
  const standings = ranks.map((rang, i) => ({
    mannschaft: { fed: "TTV", clubNr: String(i), mannschaft: "Damen 1" },
    rang,
  }));
  // The map is filled in table order, and setting an entry again keeps its position, so the joined
  // values line up with the ranks.
  expect([...gruppenAusblick(standings).values()].join(", ")).toBe(outlook);
});
