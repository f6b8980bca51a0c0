/*
 * Checks the pure planning functions on small squads, where a player's id doubles as his name so
 * that lineups read as strings such as "ab". The helpers build a squad and opponents with
 * hand-picked ratings, and the plan is a map from an opponent's key to player ids. `FORMAT` asks
 * for two singles and one double, and each lineup here holds two players.
 */
import { expect, test } from "vitest";
import type { MeetingFormat } from "../../league/rows";
import { mannschaftsSchluessel } from "./plan-keys";
import {
  kuerzel,
  type PlanOpponent,
  planUebersicht,
  planVorschlag,
  type SeasonPlanPlayer,
  verteilungImPlan,
  warteschlange,
} from "./season-plan";

const FORMAT: MeetingFormat = { einzel: 2, doppel: 1 };

const player = (playerId: string, itn: number | null, more: Partial<SeasonPlanPlayer> = {}) => ({
  ...{ playerId, itn, name: playerId, kuerzel: playerId, einsaetze: 0 },
  rolle: "stamm" as const,
  ...more,
});

/**
 * The opponents of a test share the team name "Herren 1" and differ in `clubNr`, so two with the
 * same title would share one key in the plan.
 */
const opponent = (titel: string, ...itns: number[]): PlanOpponent => ({
  mannschaft: { fed: "TTV", clubNr: titel, mannschaft: "Herren 1" },
  titel,
  kader: itns.map((itn, i) => ({ playerId: `${titel}${i}`, itn })),
  namen: new Map(),
  vorjahr: null,
  reihung: null,
  doppelPaare: [],
  isMet: false,
});

const keyOf = ({ mannschaft }: PlanOpponent) => mannschaftsSchluessel(mannschaft);

test.each([
  ["  ", "?"],
  [" dominik ", "DO"],
  ["Éva  van der Berg", "ÉB"],
])("the letters of %j are %s", (name, letters) => {
  expect(kuerzel(name)).toBe(letters);
});

// "d" is last despite no appearances, because being planned once outweighs them; "e", "b" and "a"
// follow their 0, 2 and 9 appearances, and the resting "c" drops out.
test("the next place goes to who is planned least, then to who was used least", () => {
  const squad = [
    player("a", 4, { einsaetze: 9 }),
    player("b", 4, { einsaetze: 2 }),
    player("c", 4, { rolle: "ruhend" }),
    player("d", 4),
    player("e", 4),
  ];
  expect(warteschlange(squad, new Map([["d", 1]])).join("")).toBe("ebad");
});

test("the overview counts who is planned, also when he rests by now or has left", () => {
  const squad = [player("a", 4), player("b", 5), player("c", 5, { rolle: "ruhend" }), player("d", null)];
  const [equal, strong, unknown] = [opponent("1", 4, 5), opponent("2", 1, 1), opponent("3")];
  // "gone" is not in the squad, so against the strong opponent one known player is left and the
  // lineup has no chance to show.
  const plan = new Map([
    [keyOf(equal), ["c", "a"]],
    [keyOf(strong), ["gone", "a"]],
  ]);
  const rows = planUebersicht(squad, [equal, strong, unknown], plan, FORMAT);
  expect(rows.map(({ ampel, frei, geplant }) => [ampel, frei, geplant])).toEqual([
    ["eng", 0, ["c", "a"]],
    ["chancenlos", 2, ["gone", "a"]],
    ["unbekannt", 0, []],
  ]);
  expect(rows[0]!.chance).toBeCloseTo(0.5, 10);
  expect([rows[1]!.chance, rows[2]!.besteChance]).toEqual([null, null]);
  expect(planUebersicht(squad, [equal], plan, null)[0]).toMatchObject({ ampel: "unbekannt", chance: null });
  expect(verteilungImPlan(squad, plan).map(({ spieler, anzahl }) => spieler.playerId + anzahl)).toEqual([
    "a2",
    "b0",
    "d0",
  ]);
});

test("a proposal sends the best where it is tight, and whoever waits where it does not matter", () => {
  const squad = [player("a", 4), player("b", 4), player("c", 7), player("d", 7)];
  const opponents = [opponent("lost", 1, 1), opponent("tight", 4, 4), opponent("safe", 9, 9)];
  const plan = planVorschlag(squad, opponents, FORMAT);
  expect(opponents.map((one) => plan.get(keyOf(one))?.join(""))).toEqual(["cd", "ab", "ab"]);
  // The keys stand in the order of planning: the tight meeting first, then the two with equal room
  // in the order given.
  expect([...plan.keys()]).toEqual([opponents[1]!, opponents[0]!, opponents[2]!].map(keyOf));
  expect(planVorschlag(squad, opponents, null).size).toBe(0);
  expect(planVorschlag(squad.slice(0, 1), opponents, FORMAT).size).toBe(0);
});
