/*
 * Checks the preview of a club's entry and its comparison with the published lists. `previewOf`
 * turns ratings per team into players and an assignment and passes them to `meldeVorschau`, whose
 * sums, order checks and unassigned players are then compared. The last test runs a plan through
 * `zuordnungAufNamen` first, because `planAbgleich` matches it to the lists by team name.
 */
import { expect, test } from "vitest";
import { mmFormat } from "../../league/competition";
import {
  meldeVorschau,
  type PreviewPlayer,
  planAbgleich,
  type TargetList,
  zuordnungAufNamen,
} from "./entry-preview";
import type { Assignment } from "./entry-store";

const aTeam = (teamId: string, name: string) => ({
  teamId,
  name,
  format: mmFormat("TTV", name, "Sommer 2026"),
});

/** Players of the given ratings, each in a team. */
function previewOf(teams: Record<string, (number | null)[]>, named: [string, string][]) {
  const zuordnung: Assignment = {};
  const spieler = Object.entries(teams).flatMap(([team, ratings]) =>
    ratings.map((itn, i): PreviewPlayer => {
      const playerId = `${team}-${i}`;
      zuordnung[playerId] = team;
      return { playerId, name: playerId, itn, herkunft: null };
    }),
  );
  return meldeVorschau({ mannschaften: named.map(([id, name]) => aTeam(id, name)), spieler, zuordnung });
}

// Six places count. The first row adds up to 24.05, and the empty sixth place brings it to 34.05.
// A missing rating among the six leaves no sum, though the place is still taken, and a team with
// nobody has null instead of 60.
test.each([
  ["an empty place counts as ITN 10", [5.5, 3.1, 4.2, 5, 6.25], 34.05, 5],
  ["reserves don't count", [3, 3, 3, 3, 3, 3, 9], 18, 6],
  ["one of the six without a rating", [3, 3, 3, 3, 3, null, null], null, 6],
  ["nobody", [], null, 0],
])("a team's sum: %s", (_rule, ratings, summe, besetzt) => {
  const [team] = previewOf({ a: ratings }, [["a", "Herren 1"]]).mannschaften;
  expect([team?.summe, team?.besetzt]).toEqual([summe, besetzt]);
});

test.each([
  ["stronger", 5, true],
  ["as strong", 5.001, false],
])("the first team is %s than the second", (_case, itn, holds) => {
  // Five equal ratings leave the first player to decide: 30 against 30.001 holds, since the lower
  // sum is the stronger team, but a tie does not. The teams are passed in reverse to show that
  // their numbers set the order.
  const ratings = (rating: number) => [rating, 5, 5, 5, 5, 5];
  const { befunde } = previewOf({ a: ratings(itn), b: ratings(5.001) }, [
    ["b", "Herren 2"],
    ["a", "Herren 1"],
  ]);
  expect(befunde.map(({ bestanden }) => bestanden)).toEqual([holds]);
});

test("teams stand by their numbers, each checked against the next; a withdrawn one leaves its players free", () => {
  const { mannschaften, befunde, ohneMannschaft } = previewOf({ gone: [7, null, 4] }, [
    ["9", "Herren 3"],
    ["1", "Herren 1"],
    ["neu:2", "Herren 2"],
  ]);
  expect(mannschaften.map(({ nummer }) => nummer)).toEqual([1, 2, 3]);
  // Three teams make two checks, and without players there are no sums to compare, hence null
  // instead of false.
  expect(befunde.map(({ bestanden }) => bestanden)).toEqual([null, null]);
  // "gone" is not among the teams, so its players are free, sorted by rating with the unrated one
  // last.
  expect(ohneMannschaft.map(({ itn }) => itn)).toEqual([4, 7, null]);
  const doubles = (other: string) =>
    previewOf({}, [
      ["1", "Herren 60 Doppel 1"],
      ["2", other],
    ]).befunde.length;
  // Two doubles teams are not checked against each other.
  expect([doubles("Herren 60 Doppel 2"), doubles("Herren 60 2")]).toEqual([0, 1]);
});

test("the published lists are held against the plan, the worst first", () => {
  const list = (name: string, ...players: string[]): TargetList => ({
    teamId: name,
    name,
    spieler: players.map((player) => ({ playerId: player, name: player })),
  });
  // Ids become names where the map knows them; "neu:3" is not in it and stays as it is.
  const plan = zuordnungAufNamen(
    { Anna: "20", Berta: "10", Carla: "20", Dora: null, Ella: "neu:3" },
    new Map([
      ["10", "Damen 1"],
      ["20", "Damen 2"],
    ]),
  );
  const lists = [list("Damen 1", "Anna", "Berta", "Dora"), list("Damen 2", "Fini")];
  // Carla is on no list, so her name has to come from the extra map. Ella is in neither and
  // appears by her id.
  const { passend, abweichungen } = planAbgleich(plan, lists, new Map([["Carla", "Carla C."]]));
  expect(passend).toBe(1);
  // Only Berta is where the plan has her. A missing `geplant` or `ist` joins as an empty string,
  // which explains the double and trailing spaces.
  expect(abweichungen.map(({ name, art, geplant, ist }) => [name, art, geplant, ist].join(" "))).toEqual([
    "Anna woanders Damen 2 Damen 1",
    "Carla C. fehlt Damen 2 ",
    "Ella fehlt neu:3 ",
    "Dora zusaetzlich  Damen 1",
    "Fini zusaetzlich  Damen 2",
  ]);
});
