/*
 * Tests what is taken over from one season to the next: a team's earlier row, the opponents it had
 * planned, and the roles of its players. The rows and plans are small made-up values, chosen so
 * that a wrong match gives a visibly different result.
 */
import { expect, test } from "vitest";
import type { TeamRow } from "../../league/teams";
import { carryOverNow, gegenstuecke, kaderUebernahme, planUebernahme, vorsaisonVon } from "./carry-over";

const row = (team_id: string, name: string, season_name: string, club_nr = "1") =>
  ({ team_id, fed: "TTV", club_nr, club_name: `TC ${club_nr}`, name, season_name }) as TeamRow;

test.each([
  ["the season before", ["Sommer 2024", "Sommer 2025", "Sommer 2027"], "Sommer 2026", "Sommer 2025"],
  ["else the newest one before", ["Sommer 2023", "Sommer 2024", "Sommer 2027"], "Sommer 2026", "Sommer 2024"],
  ["no year to go by", ["Sommer 2025"], "Testsaison", undefined],
  ["only later ones", ["Sommer 2027"], "Sommer 2026", undefined],
])("a team in %s", (_case, seasons, season, found) => {
  // Only the row of the right team carries the season as its id. Picking the other club's Herren 1
  // or our Herren 2 would give an empty id and fail the test.
  const rows = seasons.flatMap((name) => [
    row("", "Herren 1", name, "2"),
    row("", "Herren 2", name),
    row(name, "Herren 1", name),
  ]);
  expect(vorsaisonVon(rows, row("", "Herren 1", season))?.team_id).toBe(found);
});

test("a team that got a number or lost its size is still the same; its own name decides", () => {
  const before = ["Herren 35", "Herren 45 1 (4er)", "Herren 2", "Herren 1", "Damen 1"].map((name) =>
    row(name, name, "Sommer 2026"),
  );
  const now = ["Herren 35 1", "Herren 35 2", "Herren 45 1", "Herren 1", "Herren"].map((name) =>
    row("", name, "Sommer 2027"),
  );
  // Herren 35 2 finds no earlier row and so gets no entry, while Herren 1 and the unnumbered
  // Herren both lead to the earlier Herren 1.
  expect([...gegenstuecke(now, before)].map(([key, { name }]) => `${key} < ${name}`)).toEqual([
    "TTV/1/Herren 35 1 < Herren 35",
    "TTV/1/Herren 45 1 < Herren 45 1 (4er)",
    "TTV/1/Herren 1 < Herren 1",
    "TTV/1/Herren < Herren 1",
  ]);
  expect(vorsaisonVon(before, now[0]!)?.name).toBe("Herren 35");
});

test("a plan meets the group that was drawn", () => {
  const opponent = (clubNr: string, mannschaft = "Herren 1") => ({ fed: "TTV", clubNr, mannschaft });
  const group = [opponent("3"), { ...opponent("2"), vereinName: "TC Nord" }, opponent("4", "Damen 1")];
  const plan = new Map([
    ["TTV/2/Herren 1", ["a", "b"]],
    ["TTV/3/Herren 1", []],
    ["TTV/9/Herren 45/1", ["a", "b", "c"]],
    ["TTV/8/Herren 1", []],
  ]);
  // An empty list of players counts as no plan: club 3 is new although it has a key, and club 8
  // appears nowhere. Club 9 has three players but was not drawn, so it lapses, and the slash in
  // its team name has to survive the way back from the key. Damen 1 precedes Herren 1 by name.
  expect(planUebernahme(plan, group)).toEqual({
    bleibt: [group[1]],
    verfallen: [{ gegner: opponent("9", "Herren 45/1"), geplant: 3 }],
    neu: [group[2], group[0]],
  });
  expect(planUebernahme(new Map(), group)).toMatchObject({ bleibt: [], verfallen: [], neu: { length: 3 } });
  // Planned in the meantime, and deleted.
  const changed = new Map([...plan, ["TTV/3/Herren 1", ["a"]], ["TTV/9/Herren 45/1", []]]);
  // Club 3 now has a player and moves to the kept ones, which makes two. Club 9 was emptied and
  // leaves the lapsed ones.
  expect(carryOverNow(planUebernahme(plan, group), changed, group)).toMatchObject({
    ...{ bleibt: { length: 2 }, verfallen: [], neu: [group[2]] },
  });
});

test("roles meet the new list", () => {
  const roles = ["b", "x", "a"].map((player_id) => ({ player_id }));
  // The result keeps the order of the roles, b before a. Player n is new because the earlier list
  // lacks it, not because it has no role.
  expect(kaderUebernahme(roles, ["a", "b", "n"], ["b", "a", "x"])).toEqual({
    uebernommen: ["b", "a"],
    nichtMehrAufListe: ["x"],
    neuAufListe: ["n"],
  });
});
