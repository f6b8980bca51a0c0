/*
 * Checks how a lineup is ordered, how likely it wins, which swaps help and how many places can be
 * given away. Most cases use small squads with made-up ITNs, where a lower number is the stronger
 * player, so the expected order can be worked out by hand. Exact chances are expected only between
 * equal sides; elsewhere the tests compare chances or look at the choice that follows from them.
 */
import { expect, test } from "vitest";
import type { MeetingFormat } from "../../league/rows";
import {
  besteAufstellung,
  freiePlaetze,
  gereiht,
  type PlanPlayer,
  planAmpel,
  planChance,
  platzChancen,
  reihungsPlatz,
  wechselHebel,
} from "./lineup-chance";

/** "a", "b" … with these ITNs. */
const team = (...itns: (number | null)[]): PlanPlayer[] =>
  itns.map((itn, i) => ({ playerId: String.fromCharCode(97 + i), itn }));

/**
 * Joins the ids into one word, so an order reads as "cead". A missing lineup gives undefined.
 */
const idsOf = (players: readonly PlanPlayer[] | null) => players?.map(({ playerId }) => playerId).join("");

const MEN: MeetingFormat = { einzel: 6, doppel: 3 };
const DOUBLES: MeetingFormat = { einzel: 0, doppel: 4 };
const SMALL: MeetingFormat = { einzel: 2, doppel: 1 };
const even = (count: number) => team(...Array.from({ length: count }, () => 5));

test("players line up by ITN; equals keep their order, and without an ITN nobody can", () => {
  // Here a=6, b has none, c=4, d=6 and e=5, which sorts to c, e, a, d. Only four can line up, too
  // few for the six places of MEN.
  const squad = team(6, null, 4, 6, 5);
  expect(idsOf(gereiht(squad))).toBe("cead");
  expect(idsOf(besteAufstellung(squad, SMALL))).toBe("ce");
  expect([besteAufstellung(squad, MEN), besteAufstellung(squad, null)]).toEqual([null, null]);
  expect([4.2, 5, 6.5].map((itn) => reihungsPlatz(team(4.2, 5, 6.1), { playerId: "me", itn }))).toEqual([
    2, 3, 4,
  ]);
  expect(reihungsPlatz(squad, squad[1]!)).toBe(null);
});

test.each([
  ["equal teams with an odd number of boards", even(6), even(6), MEN, 0.5],
  ["half of four doubles is not won", even(8), even(8), DOUBLES, 5 / 16],
  ["a seventh player without an ITN does no harm", [...even(6), ...team(null)], even(6), MEN, 0.5],
  ["one of six has no ITN", [...even(5), ...team(null)], even(6), MEN, null],
  ["the others are too few", even(8), even(7), DOUBLES, null],
  ["no format", even(6), even(6), null, null],
])("the chance of a lineup: %s", (_case, mine, theirs, format, chance) => {
  // Equal sides win each board with 0.5. Nine boards cannot end level, hence 0.5; of four doubles
  // at least three must be won, which is (4 + 1) / 16.
  const found = planChance(mine, theirs, format);
  if (chance === null) expect(found).toBe(null);
  else expect(found).toBeCloseTo(chance, 10);
});

test("form and doubles form count, where they are known", () => {
  // Two fields because singles go by `wert` and doubles by `fg`.
  const inForm = even(2).map((player) => ({ ...player, form: { wert: 0.1, fg: 0.1 } }));
  const strongPair = [{ ...even(1)[0]!, dform: 0.2 }, ...even(1)];
  const theirs = even(2);
  const fair = planChance(even(2), theirs, SMALL)!;
  expect(platzChancen(inForm, theirs, SMALL)[0]).toBeGreaterThan(0.55);
  expect(planChance(inForm, theirs, SMALL)).toBeGreaterThan(fair);
  expect(planChance(strongPair, theirs, SMALL)).toBeGreaterThan(fair);
  // The second place has nobody on our side and is null by itself, where planChance would give up
  // the whole lineup.
  expect(platzChancen(team(5), team(5, 5), SMALL)).toEqual([0.5, null]);
  expect(platzChancen(even(2), theirs, null)).toEqual([]);
});

test("each candidate replaces whoever is missed least", () => {
  // The lineup is a=4 and b=6; the candidates are c=5.5, d=5, e without an ITN and f=5.5. Each
  // does best in place of b, e drops out, and c stays before f because equal chances keep their
  // order.
  const [a, b, ...candidates] = team(4, 6, 5.5, 5, null, 5.5);
  const levers = wechselHebel([a!, b!], candidates, team(5, 5), SMALL);
  expect(levers.map(({ rein, raus }) => rein + raus)).toEqual(["db", "cb", "fb"]);
  expect(levers[1]!.chance).toBe(levers[2]!.chance);
  expect(wechselHebel([a!, b!], candidates, team(5), SMALL)).toEqual([]);
});

test.each([
  ["lost whoever plays", team(9, 9, 9, 9), 2, "chancenlos"],
  ["already the first reserve would be too weak", team(4.8, 4.9, 9, 9), 0, "eng"],
  ["the weakest leave first, and stay out", team(2, 2, 4.6, 9), 1, "eng"],
  ["nobody to come in", team(2, 2), 0, "eng"],
  ["no lineup", team(2), 0, "unbekannt"],
])("free places: %s", (_case, squad, free, light) => {
  const theirs = team(5, 5);
  // Null for the squad of one, which planAmpel must receive as null to answer "unbekannt".
  const best = besteAufstellung(squad, SMALL);
  expect(freiePlaetze(squad, ["c", "d"], theirs, SMALL)).toBe(free);
  expect(planAmpel(free, best && planChance(best, theirs, SMALL), best?.length ?? 0)).toBe(light);
});

test("whoever waits longest comes in first", () => {
  const squad = team(2, 2, 4.6, 9);
  // With c first, a and c still hold the target, but c and d do not, so one place is free. With
  // only d in the queue, d comes before c, and a and d already fall short.
  expect(freiePlaetze(squad, ["c", "d"], team(5, 5), SMALL)).toBe(1);
  expect(freiePlaetze(squad, ["d"], team(5, 5), SMALL)).toBe(0);
  expect(planAmpel(3, 0.7, 6)).toBe("sicher");
});
