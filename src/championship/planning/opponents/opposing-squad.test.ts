/*
 * Checks how an opposing squad is judged: its depth, the singles we may win, its line-up order and
 * the doubles to expect. Small builders make the players, meetings and pairs, so that a case
 * states little more than the numbers it turns on. The cases share no changing state.
 */
import { expect, test } from "vitest";
import type { FrequentPair } from "../../league/strength/squad-analysis";
import { chancenLage, doppelVorschau, kaderTiefe, reihungsPruefung } from "./opposing-squad";

const team = (...itns: (number | null)[]) => itns.map((itn, i) => ({ playerId: String(i + 1), itn }));

// The cut to size comes before the halves: of 4, 4.5, 5, 6 and 9 only four count, so 5.5 is the
// mean of 5 and 6. With three players the middle one belongs to the front half. A spread of
// exactly 0.8 is already enough for "vornDicht".
test.each([
  [team(4, 4.5, 5, 6, 9), 4, { spitze: 4.25, ende: 5.5, urteil: "vornDicht" }],
  [team(4.5, 4.2, 4.8), 3, { spitze: 4.35, ende: 4.8, urteil: "dicht" }],
  [team(4, 4, 4.8, 4.8), 4, { spanne: 0.8, urteil: "vornDicht" }],
  [team(null, 5), 6, { spitze: 5, ende: null, spanne: null, urteil: "unbekannt" }],
  [[], 0, { spitze: null, urteil: "unbekannt" }],
])("how deep a squad is (%#)", (players, size, depth) => {
  const found = kaderTiefe(players, size);
  expect({ ...found, spitze: found.spitze && Number(found.spitze.toFixed(3)) }).toMatchObject(depth);
});

test("our chances lie where we win at least every second time", () => {
  expect(chancenLage([0.4, 0.5, null, 0.9])).toEqual([2, 4]);
});

test("whoever plays above his list place is out of order; without one the ITN decides for all", () => {
  // An id from "8" on makes a place that is not filled, which the check leaves out.
  const meeting = (...players: string[]) => ({
    plaetze: players.map((playerId, i) => ({ position: i + 1, playerId, name: "", belegt: playerId < "8" })),
  });
  const places = new Map([
    ["1", 1],
    ["2", 2],
    ["3", 3],
    ["4", null],
  ] as const);
  const itns = new Map([
    ["1", 4],
    ["2", 6],
    ["4", 5],
  ] as const);
  const check = (...players: string[]) => reihungsPruefung([meeting(...players)], places, itns);
  expect(check("1", "3")).toEqual({ runden: 1, auffaellig: 0 });
  expect(check("2", "1", "3")).toEqual({ runden: 1, auffaellig: 1 });
  // Player 4 has no list place, so the ITNs 6 and 5 are compared for both, and the 5 stands behind
  // the 6.
  expect(check("2", "4")).toEqual({ runden: 1, auffaellig: 1 });
  // Nothing known of the third player, only one stated place, nobody at all.
  for (const players of [["1", "4", "3"], ["1", "9"], []]) expect(check(...players).runden).toBe(0);
});

test("doubles are the strongest two, the next two, against their usual pairs", () => {
  const pair = (name: string, anzahl: number, itnMittel: number | null): FrequentPair => ({
    ids: [name, name],
    namen: [name, name],
    anzahl,
    itnMittel,
  });
  const pairs = [
    pair("unrated", 9, null),
    pair("weak", 4, 6),
    pair("strong", 3, 5),
    pair("weakest", 2, 7),
    pair("rare", 1, 3),
  ];
  const lineup = team(6, 5, 4, 6, 7).map((player) => ({ ...player, dform: player.itn === 4 ? 0.1 : null }));
  const rows = doppelVorschau(lineup, pairs, 3);
  // The unrated pair drops out first, then the three most frequent stay, which cuts "rare" despite
  // its ITN of 3. Only then does strength set the order. The 7 finds no partner and is left out.
  expect(rows.map(({ unser, gegner }) => [unser.map(({ itn }) => itn), gegner?.namen[0]])).toEqual([
    [[4, 5], "strong"],
    [[6, 6], "weak"],
  ]);
  // Only one of the first pair has a form.
  expect(rows[0]!.chance).toBeGreaterThan(0.5);
  expect(rows[1]!.chance).toBe(0.5);
  expect(doppelVorschau(lineup, [], 1)).toMatchObject([{ gegner: null, chance: null }]);
});
