/*
 * Checks the season analysis, the guessed lineup, the helpers for boards and the player's own
 * season against one small set of rows. Team "1" is the own team throughout, and one letter stands
 * for one player. The expected numbers are counted by hand from LIST, MEETINGS and MATCHES, so a
 * change to one of these rows shifts results in several tests.
 */
import { expect, test } from "vitest";
import type { SetScore } from "../rows";
import { einzelPosition, positionen, satzTexte, verteilungFalten } from "./boards";
import { aufstellung } from "./lineup-estimate";
import { bilanzText, meineSaison, quote } from "./own-season";
import { kaderAnalyse } from "./squad-analysis";
import { aBoard, aListRow, aMeeting } from "./test-season";

/**
 * C has no rating, and D has a rating but no place on the list. Neither appears in MATCHES, and E
 * plays without being listed.
 */
const LIST = [aListRow("A", 1, 3), aListRow("B", 2, 4), aListRow("C", 3), aListRow("D", null, 6)];
/**
 * Team 1 is at home in 1, 3 and 4 and the guest in 2. Meeting 4 belongs to another group, and 5
 * does not involve the team at all, so its board must be ignored.
 */
const MEETINGS = [
  aMeeting("1"),
  aMeeting("2", "3", "1"),
  aMeeting("3", "1", "4"),
  aMeeting("4", "1", "5", { group_id: "cup" }),
  aMeeting("5", "6", "7"),
];
const MATCHES = [
  aBoard("1", 2, "B", "Y", 2),
  aBoard("1", 1, "A", "X"),
  aBoard("1", 3, "AB", "XY"),
  aBoard("2", 1, "X", "A", 2),
  aBoard("2", 2, "Y", "E", 1, { match_name: "?" }),
  aBoard("2", 3, "XY", "BA", 1),
  aBoard("3", 1, "B", "X", null),
  aBoard("4", 1, "A", "X", 2),
  aBoard("5", 1, "A", "X"),
];
const season = { teamId: "1", groupId: "g", liste: LIST, meetings: MEETINGS, matches: MATCHES };

test("a squad is known by who played, where and with whom", () => {
  // A's five boards include the cup single, hence four in the group. Away in meeting 2, a winner
  // side of 2 is a win for A. B's singles were at places 2 and 1, once each, and the tie is
  // expected to give 1.
  const { kader, doppelPaare, jeRunde, ...rest } = kaderAnalyse(season);
  expect(
    kader.map((one) => [one.name, one.einsaetze, one.inGruppe, one.haeufigstePosition, bilanzText(one)]),
  ).toEqual([
    ["A", 5, 4, 1, "3:2"],
    ["B", 4, 4, 1, "1:2"],
    ["E", 1, 1, 2, "0:1"],
  ]);
  // The pair is entered once as "AB" and once as "BA", yet counts as one pair with two boards.
  // Ratings 3 and 4 average 3.5.
  expect(doppelPaare).toEqual([{ ids: ["A", "B"], namen: ["A", "B"], anzahl: 2, itnMittel: 3.5 }]);
  // A double counts once here, though it counts for both players above; that is why the total is
  // 3:4 and not the 4:5 of the players added up.
  expect(rest).toEqual({ gemeldet: 4, nieEingesetzt: 2, runden: 3, bilanz: { siege: 3, niederlagen: 4 } });
  expect(jeRunde.map(({ gegner, plaetze }) => [gegner, ...plaetze.map((one) => one.playerId)])).toEqual([
    ["Team 2", "A", "B"],
    ["Team 3", "A", "E"],
    ["Team 4", "B"],
    ["Team 5", "A"],
  ]);
  // E's board is labelled "?", so place 2 was counted and not read.
  expect(jeRunde[1]?.plaetze.map(({ belegt }) => belegt)).toEqual([true, false]);
});

const names = ({ einzel, doppel }: ReturnType<typeof aufstellung>) => [
  einzel.map((player) => player?.name ?? null),
  doppel.map((pair) => pair?.map(({ name }) => name).join("") ?? null),
];

test("a lineup is guessed from the season, and from the list where that says nothing", () => {
  // Nobody has played a single at place 3, and C and D have not played together, so three singles
  // and two doubles need guessing. Two singles and one double do not.
  const known = aufstellung(kaderAnalyse(season), LIST, { einzel: 3, doppel: 2 });
  expect(names(known)).toEqual([
    ["A", "E", "B"],
    ["AB", "CD"],
  ]);
  expect(known.geschaetzt).toBe(true);
  expect(aufstellung(kaderAnalyse(season), LIST, { einzel: 2, doppel: 1 }).geschaetzt).toBe(false);

  // Comparing the ids as strings works because they have one digit. Meetings 1 and 2 remain, and
  // the four listed players cannot fill a fifth single or a third pair.
  const early = { ...season, matches: MATCHES.filter(({ meeting_id }) => meeting_id < "3") };
  const guessed = aufstellung(kaderAnalyse(early), LIST, { einzel: 5, doppel: 3 });
  expect(names(guessed)).toEqual([
    ["A", "B", "C", "D", null],
    ["AB", "CD", null],
  ]);
  expect(guessed.geschaetzt).toBe(true);
});

test("boards are placed by their label, or counted", () => {
  const label = (matchName: string | null, gameType = "single") => ({ gameType, matchName });
  // Singles and doubles are counted apart, and the case of the game type does not matter. The
  // unlabelled second single gets 2.
  const boards = [label("1 - 1"), label(null), label("3 - 3"), label("x", "Double"), label("x", "DOUBLE")];
  expect(positionen(boards)).toEqual([1, 2, 3, 1, 2]);
  expect([" 12-3 ", "0 - 0", "123 - 1", "Einzel 1"].map(einzelPosition)).toEqual([12, null, null, null]);
});

test("sets are read from either side, a match tie-break in brackets", () => {
  const sets: SetScore[] = [
    { home: 6, guest: 4 },
    { home: 3, guest: 6 },
    { home: 10, guest: 8 },
  ];
  expect(satzTexte(sets, false)).toEqual(["4:6", "6:3", "[8:10]"]);
  expect(satzTexte([...sets.slice(0, 2), { home: 7, guest: 5 }], true)).toEqual(["6:4", "3:6", "7:5"]);
});

test("chances of boards add up", () => {
  // Entry i is the chance of winning exactly i boards. With no boards, zero wins are certain.
  expect(verteilungFalten([0.5, 0.5])).toEqual([0.25, 0.5, 0.25]);
  expect(verteilungFalten([])).toEqual([1]);
});

test("a player's own season has the newest match first, and counts no walkover", () => {
  const walkover = aBoard("3", 2, "A", "Z", 1, { guest_wo: true });
  // The added walkover has a winner side, but must not raise A's singles record above 2:0. It
  // still counts as an appearance at place 2, which leaves place 1 the most played.
  const own = meineSaison("A", MEETINGS, [...MATCHES.filter(({ meeting_id }) => meeting_id < "4"), walkover]);
  expect(own.einsaetze.map((one) => [one.gegnerMannschaft, one.partner, one.gewonnen])).toEqual([
    ["Team 4", null, null],
    ["Team 3", null, true],
    ["Team 3", "B", false],
    ["Team 2", null, true],
    ["Team 2", "B", true],
  ]);
  expect([own.einzel, own.doppel, own.kampflos, own.stammPosition]).toEqual([
    { siege: 2, niederlagen: 0 },
    { siege: 1, niederlagen: 1 },
    1,
    1,
  ]);
  expect(meineSaison(null, MEETINGS, MATCHES).einsaetze).toEqual([]);
  expect([quote({ siege: 3, niederlagen: 1 }), quote({ siege: 0, niederlagen: 0 })]).toEqual([0.75, null]);
});
