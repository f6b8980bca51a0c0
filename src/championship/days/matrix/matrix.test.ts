/*
 * Checks how answers, accounts, lineups and resting players come together in the columns and rows
 * of the table, and also the deadline and the choice of meetings. The tests that build a matrix
 * share one squad of five from source and override what they vary. Where the present matters NOW
 * is passed in, so the results do not depend on the day of the run.
 */
import { expect, test } from "vitest";
import { aListRow, aMeeting } from "../../league/strength/test-season";
import { engeSpieltage, fristVon, kommendeBegegnungen, type MatrixSource, matrix } from "./matrix";

/**
 * At noon a meeting from 9:00 has begun and one at 15:00 has not. The deadline for 3 May is a day
 * past, the one for 4 May is today.
 */
const NOW = new Date("2026-05-02T12:00:00");

const answer = (player_id: string, status: "kann" | "doppel" | "nein", vom_kapitaen = false) => ({
  player_id,
  status,
  vom_kapitaen,
});

const source = (more: Partial<MatrixSource> = {}): MatrixSource => ({
  teamId: "1",
  liste: [aListRow("C", null), aListRow("B", 1), aListRow("A", 1), aListRow("D", 2), aListRow("E", 3)],
  begegnungen: [aMeeting("3"), aMeeting("4", "2", "1")],
  antworten: new Map([
    ["2026-05-03", [answer("A", "kann"), answer("B", "doppel", true), answer("E", "kann")]],
  ]),
  konten: new Set(["A", "C", "E"]),
  aufstellungen: new Map([["3", [{ player_id: "A" }, { player_id: "C" }]]]),
  ruhende: new Set(["E"]),
  ...more,
});

test("answers are due two days before the match day", () => {
  // 2028 is a leap year: two days before 1 March is the 28th, not the 27th.
  expect(["2026-03-01", "2028-03-01", "2026-01-02"].map(fristVon)).toEqual([
    "2026-02-27",
    "2028-02-28",
    "2025-12-31",
  ]);
});

test("only meetings that are still to be played have a column", () => {
  const meetings = [
    aMeeting("5"),
    aMeeting("1"),
    aMeeting("2", "1", "2", { scheduled: "2026-05-02T09:00:00" }),
    aMeeting("3", "3", "1", { scheduled: "2026-05-02T15:00:00" }),
    aMeeting("4", "1", "2", { scheduled: null }),
    aMeeting("6", "1", "2", { matches_home: 5 }),
    aMeeting("7", "3", "2"),
  ];
  // Sorted by date, though 5 comes first in the input. Meeting 2 has begun, 4 has no date, 6 has a
  // result and 7 is between other teams.
  expect(kommendeBegegnungen(meetings, "1", NOW).map(({ meeting_id }) => meeting_id)).toEqual(["3", "5"]);
});

test("each player's answers, and what they add up to", () => {
  const { spalten, zeilen } = matrix(source(), NOW);
  const marks = zeilen.map(({ playerId, zellen, offen }) => [
    playerId,
    zellen.map((cell) => cell.antwort),
    offen,
  ]);
  // By rank, with A before B on the shared rank 1 and C last for having none. B and D have no
  // account, so their silence is "ohneApp" and adds nothing to offen.
  expect(marks).toEqual([
    ["A", ["kann", "offen"], 1],
    ["B", ["doppel", "ohneApp"], 0],
    ["D", ["ohneApp", "ohneApp"], 0],
    // Rests this season: shown, not counted.
    ["E", ["kann", "offen"], 0],
    ["C", ["offen", "offen"], 2],
  ]);
  expect(zeilen[1]?.zellen[0]).toEqual({ antwort: "doppel", vomKapitaen: true, aufgestellt: false });
  expect(spalten).toMatchObject([
    { spieltag: "2026-05-03", gegner: "Team 2", heim: true, frist: "2026-05-01", fristTage: -1 },
    { spieltag: "2026-05-04", heim: false, fristTage: 0, kann: 0, offen: 2, ohneApp: 2 },
  ]);
  // A, B, C and D fall one each under kann, doppel, offen and ohneApp, which makes 4. E's "kann"
  // is not among them.
  expect(spalten[0]).toMatchObject({
    kann: 1,
    doppel: 1,
    nein: 0,
    offen: 1,
    ohneApp: 1,
    aufgestellt: 2,
    gesamt: 4,
  });
  // The first day has 2 promises, doubles only included, the second none. For 2 places just the
  // second is tight, for 3 both are.
  expect([2, 3].map((places) => engeSpieltage(spalten, places).length)).toEqual([1, 2]);
});

test("without knowing the accounts nobody is said to lack the app", () => {
  const answersWith = (konten: MatrixSource["konten"]) =>
    matrix(source({ konten }), NOW).spalten.map(({ offen, ohneApp }) => [offen, ohneApp]);
  // Null means that the accounts are unknown, so C and D count as open on the first day and A to D
  // on the second.
  expect(answersWith(null)).toEqual([
    [2, 0],
    [4, 0],
  ]);
  // An empty set is a known fact, that nobody has an account, and moves the same players to
  // ohneApp.
  expect(answersWith(new Set())).toEqual([
    [0, 2],
    [0, 4],
  ]);
});
