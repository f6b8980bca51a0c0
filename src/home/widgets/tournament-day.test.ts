/*
 * Tests how draw rows turn into the day's view: which rows count, how competitions are ordered and
 * how the user's own match is told. The row helper gives a finished match that side 2 won, and the
 * cases override single fields.
 */
import { expect, test } from "vitest";
import {
  baueTurnierTag,
  type DayDrawRow,
  eigenePartie,
  ergebnisAusMeinerSicht,
  gegnerVon,
} from "./tournament-day";

/**
 * Months count from 0, so this is noon on 10 May. NOW and at use the local time zone, so the cases
 * around midnight need one whose day changes when Vienna's does.
 */
const NOW = new Date(2025, 4, 10, 12);
const at = (hour: number, minute = 0, day = 10) => new Date(2025, 4, day, hour, minute).toISOString();

const row = (match_key: string, fields: Partial<DayDrawRow> = {}): DayDrawRow => ({
  tournament_id: "t",
  match_key,
  competition: "Damen",
  round_info: null,
  scheduled: at(9),
  side1_ids: ["NU1"],
  side1_names: ["Anna"],
  side2_ids: ["NU2"],
  side2_names: ["Berta"],
  result: "4:6 3:6",
  winner_side: 2,
  ...fields,
});

/**
 * "ME" appears in no default row, so a match is the user's own only where a case puts that id on a
 * side.
 */
const build = (zeilen: DayDrawRow[], meineNu: string | null = "ME") =>
  baueTurnierTag({ zeilen, turniere: [{ tournamentId: "t", name: "Stadtcup" }], meineNu, jetzt: NOW });

test("only today's matches count, and a result needs both score and winner", () => {
  const [day] = build([
    row("done"),
    row("no winner", { winner_side: null }),
    row("no score", { result: "" }),
    row("late", { scheduled: at(23, 58), result: null, winner_side: null }),
    row("tomorrow", { scheduled: at(0, 0, 11) }),
    row("elsewhere", { tournament_id: "x" }),
  ]);
  const { fertig, offene } = day!.bewerbe[0]!;
  expect(fertig.map(({ key }) => key)).toEqual(["done"]);
  // The first two share 9:00 and are ordered by match key; "late" follows because of its time. A
  // row lacking just the score or just the winner counts as open.
  expect(offene.map(({ key }) => key)).toEqual(["no score", "no winner", "late"]);
});

test("the own competition comes first, then the one with more results", () => {
  // Has no result at all, so it can lead the list only because the user plays in it.
  const mine = row("mine", { competition: "Mixed", side2_ids: ["ME"], result: null, winner_side: null });
  const rows = [row("a"), row("b", { competition: "Herren" }), row("c", { competition: "Herren" }), mine];
  // After the own competition, Herren with two results goes before Damen with one, although Damen
  // comes first in the alphabet.
  expect(build(rows)[0]!.bewerbe.map(({ competition }) => competition)).toEqual(["Mixed", "Herren", "Damen"]);
});

test("the own match is told from the user's side", () => {
  const [day] = build([row("mine", { side2_ids: ["ME"] })]);
  const own = eigenePartie(day!.bewerbe[0]!)!;
  // The user is on side 2, so 4:6 3:6 is turned round to 6:4 6:3 and the opponent is side 1.
  expect([ergebnisAusMeinerSicht(own), gegnerVon(own)]).toEqual(["6:4 6:3", "Anna"]);
  // Without a number of one's own no match is the user's.
  expect(eigenePartie(build([row("other")], null)[0]!.bewerbe[0]!)).toBeNull();
});
