/*
 * Feeds small lists of results and fixtures to `nachTurnierUndFreund` and checks the groups, the
 * lines in them and their order. Both builders describe the same player, tournament and day by
 * default, so their matches land in one group and each test overrides only the fields that decide
 * its case.
 */
import { expect, test } from "vitest";
import {
  type FavoriteResult,
  type FavoriteUpcoming,
  nachTurnierUndFreund,
  partieSchluessel,
} from "./favorite-groups";

const result = (more: Partial<FavoriteResult>): FavoriteResult => ({
  source: "oetv",
  refKey: "NU1",
  playerName: "Eva Huber",
  tournament: "Stadtpark Open",
  venue: null,
  playedOn: "2024-05-03",
  roundInfo: null,
  roundNo: null,
  opponents: ["Mia"],
  won: true,
  score: "6:4 6:4",
  itnDelta: null,
  tournamentRef: null,
  drawKey: null,
  drawNo: null,
  matchRef: null,
  ...more,
});

const fixture = (more: Partial<FavoriteUpcoming>): FavoriteUpcoming => ({
  source: "oetv",
  refKey: "NU1",
  playerName: null,
  tournament: "Stadtpark Open",
  whenAt: "2024-05-03T08:00:00+00:00",
  roundInfo: "½ F",
  competition: null,
  court: "1",
  opponents: [],
  tournamentRef: null,
  matchKey: "m1",
  ...more,
});

test("results and fixtures of a tournament share a group, one line a player", () => {
  const groups = nachTurnierUndFreund(
    [
      result({ refKey: "NU2", playerName: "Zoë", won: false }),
      result({ tournament: " stadtpark  open", tournamentRef: "t1", venue: "Linz" }),
    ],
    [fixture({})],
  );
  // The two spellings differ in case and spacing, yet give the same group key; the title comes
  // from the first match.
  expect(groups).toHaveLength(1);
  const [group] = groups;
  expect(group).toMatchObject({
    turnier: "Stadtpark Open",
    tournamentRef: "t1",
    ort: "Linz",
    von: "2024-05-03",
    laeuft: true,
  });
  // Lines are sorted by name, so Eva precedes Zoë although Zoë's result was passed first. The
  // undecided fixture adds nothing to Eva's balance.
  expect(group!.freunde.map(({ name, bilanz }) => [name, bilanz])).toEqual([
    ["Eva Huber", { siege: 1, pleiten: 0 }],
    ["Zoë", { siege: 0, pleiten: 1 }],
  ]);
  expect(group!.freunde[0]!.partien.map(({ art }) => art)).toEqual(["ergebnis", "ansetzung"]);
});

test("a draw address that two results claim is nobody's", () => {
  const twice = "Herren|Hauptfeld|1 .R|7";
  // The first two results share an address, so round and field are emptied for both. The
  // competition was read from the key beforehand and stays.
  const results = [twice, twice, "Herren|Hauptfeld|2 .R|3"].map((drawKey) => result({ drawKey }));
  const entries = nachTurnierUndFreund(results, [])[0]!.freunde[0]!.partien;
  expect(entries.map(({ runde, feld, bewerb }) => [runde, feld, bewerb])).toEqual([
    [null, null, "Herren"],
    [null, null, "Herren"],
    ["2 .R", "Hauptfeld", "Herren"],
  ]);
});

test("a line takes the best name there is, and side information by match", () => {
  const options = {
    namen: new Map([["NU3", "Mia (ich)"]]),
    seiten: new Map([[partieSchluessel(fixture({})), { partner: ["Ida"], bewerb: "Doppel" }]]),
  };
  // Three sources of a name: NU1 has none in this group and takes it from the result in the other
  // tournament, NU3 is in `namen`, and NU4 is left with its reference key.
  const fixtures = [fixture({}), fixture({ refKey: "NU3" }), fixture({ refKey: "NU4" })];
  const [group] = nachTurnierUndFreund([result({ tournament: "Other" })], fixtures, options).filter(
    ({ turnier }) => turnier === "Stadtpark Open",
  );
  expect(group!.freunde.map(({ name, bilanz }) => [name, bilanz])).toEqual([
    ["Eva Huber", null],
    ["Mia (ich)", null],
    ["NU4", null],
  ]);
  expect(group!.freunde[0]!.partien[0]).toMatchObject({
    partner: ["Ida"],
    bewerb: "Doppel",
    zeitBekannt: true,
  });
});

test("GLTA results follow the rounds, the consolation after the main draw", () => {
  const glta = (drawNo: number, roundNo: number) => result({ source: "glta", drawNo, roundNo });
  // All four share a day, so the draw decides first, then consolation, then round. Draw 100001
  // sorts with draw 1 but after its main rounds, and still before draw 2.
  const [group] = nachTurnierUndFreund([glta(100_001, 1), glta(2, 1), glta(1, 2), glta(1, 1)], []);
  const order = group!.freunde[0]!.partien.map(({ drawNo, rundeNr }) => [drawNo, rundeNr]);
  expect(order).toEqual([
    [1, 1],
    [1, 2],
    [100_001, 1],
    [2, 1],
  ]);
});

test("the newest tournament comes first, undated ones last", () => {
  const groups = nachTurnierUndFreund(
    [
      result({ tournament: "C", playedOn: null }),
      result({ tournament: "B" }),
      result({ tournament: "A" }),
      result({ tournament: "D", playedOn: "2024-06-01" }),
    ],
    [],
  );
  // Groups go by their last day, latest first. A and B tie on 3 May and fall back to the title; C
  // has no day, which counts as an empty text and sorts last.
  expect(groups.map(({ turnier }) => turnier)).toEqual(["D", "A", "B", "C"]);
});

test("last year's tournament of the same name is another one", () => {
  const played = (playedOn: string | null) => result({ playedOn });
  // Sorted, the days leave one gap over 60 days, the 349 from 2023-05-07 to 2024-04-20, and a new
  // edition starts there. The steps of 15 and 27 days after it stay within. The undated result
  // joins the latest edition, which makes four matches there.
  const groups = nachTurnierUndFreund(
    [played("2024-05-05"), played("2023-05-07"), played(null), played("2024-04-20"), played("2023-05-06")],
    [fixture({ whenAt: "2024-06-01T08:00:00+00:00" })],
  );
  expect(groups.map(({ von, freunde }) => [von, freunde[0]!.partien.length])).toEqual([
    ["2024-04-20", 4],
    ["2023-05-06", 2],
  ]);
  // The first day of the edition is part of the key, which keeps the namesakes apart.
  expect(new Set(groups.map(({ key }) => key)).size).toBe(2);
});
