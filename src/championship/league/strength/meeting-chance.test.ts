/*
 * Checks the chance of a single meeting, the chances within a group, and the reading of boards,
 * scores and table points. Most teams are built from ratings alone, so their line-ups come
 * straight from the list and simple chances can be worked out by hand.
 */
import { expect, test } from "vitest";
import { gruppenChancen } from "./group-chances";
import { begegnungsChance } from "./meeting-chance";
import { begegnungsStand, brettZeilen, tirolerPunkte } from "./meeting-score";
import { aBoard, aListRow, aMeeting } from "./test-season";

const team = (teamId: string, ...itns: (number | null)[]) => ({
  teamId,
  liste: itns.map((itn, i) => aListRow(`${teamId}${i}`, i + 1, itn)),
  meetings: [],
  matches: [],
});

test("a meeting's chance is that of winning enough boards", () => {
  // Three even boards spread as 1, 3, 3 and 1 eighths, so two or more wins make 4/8. The scores
  // 2:1 and 1:2 are equally likely, and the one with more own wins comes first.
  const equal = begegnungsChance(team("1", 5, 5, 5), team("2", 5, 5, 5), { einzel: 3, doppel: 0 });
  expect(equal).toMatchObject({ chance: 0.5, gleichstand: null, geschaetzt: true, matches: 3 });
  expect(equal?.wahrscheinlichsterAusgang).toEqual({ eigene: 2, fremde: 1 });

  const eight = [5, 5, 5, 5, 5, 5, 5, 5];
  // Four even boards spread as 1, 4, 6, 4 and 1 sixteenths: 3 or 4 wins give 5/16 and 2:2 gives
  // 6/16. That draw is the likeliest, so 3:1 and 1:3 lead the rest.
  const doubles = begegnungsChance(team("1", ...eight), team("2", ...eight), { einzel: 0, doppel: 4 });
  expect(doubles).toMatchObject({ chance: 5 / 16, gleichstand: 6 / 16 });
  expect(doubles?.weitere.slice(0, 2).map(({ eigene }) => eigene)).toEqual([3, 1]);

  // The first board alone has both ratings, 3 against 5; the others count as even. Three boards
  // can end in four ways, from 0 to 3 wins.
  const partly = begegnungsChance(team("1", 3, null, 4), team("2", 5, 5, null), { einzel: 3, doppel: 0 });
  expect(partly?.jeMatch.slice(1)).toEqual([0.5, 0.5]);
  expect(partly?.jeMatch[0]).toBeGreaterThan(0.5);
  const all = [partly!.wahrscheinlichsterAusgang, ...partly!.weitere];
  expect(all.length).toBe(4);
});

test.each([
  [3, 0],
  [6, 2],
  [6, 3],
])("with %i singles and %i doubles, both teams' chances and a draw add up to 1", (einzel, doppel) => {
  // Eight boards can end 4:4, so the draw is part of the sum there; with 3 or 9 boards it is null
  // and adds 0.
  const [strong, weak] = [team("1", 3, 4, 4.5, 5, 6, 7), team("2", 4, 4.2, 5, 6, 6.5, 8)];
  const ours = begegnungsChance(strong, weak, { einzel, doppel })!;
  const theirs = begegnungsChance(weak, strong, { einzel, doppel })!;
  expect(ours.chance).toBeGreaterThan(theirs.chance);
  expect(ours.chance + theirs.chance + (ours.gleichstand ?? 0)).toBeCloseTo(1);
});

test("without ratings or a format there is no chance", () => {
  expect(begegnungsChance(team("1", null), team("2", null), { einzel: 1, doppel: 0 })).toBeNull();
  expect(begegnungsChance(team("1", 4), team("2", 5), null)).toBeNull();
});

test("in a group, every open meeting has its chance", () => {
  // The first is already played, the second has the own team as guest, and the third has no
  // opponent yet.
  const meetings = [
    aMeeting("1", "1", "2", { matches_home: 5, matches_guest: 4 }),
    aMeeting("2", "3", "1"),
    aMeeting("3", "1", "2", { team_guest_id: null }),
  ];
  const listen = new Map(["1", "2", "3"].map((id) => [id, team(id, 5, 5, 5, 5, 5, 5).liste]));
  const own = { team_id: "1", fed: "TTV", name: "Herren 1", season_name: "Sommer 2026", group_id: "g" };
  const data = { meetings, matches: [], listen, namen: new Map() };
  const { jeTeam, jeBegegnung } = gruppenChancen(data, own);
  expect([...jeTeam.keys()]).toEqual(["2", "3"]);
  expect([...jeBegegnung]).toEqual([
    ["2", jeTeam.get("3")],
    ["3", null],
  ]);
  expect(gruppenChancen(data, { ...own, fed: "WTV" }).voll.size).toBe(0);

  // With the finished meeting alone, the opponent can still be rated but no open meeting is left
  // to list.
  const played = { ...data, meetings: meetings.slice(0, 1) };
  expect(gruppenChancen(played, own).jeBegegnung.size).toBe(0);
});

test("boards are read from either side", () => {
  // The blank name goes together with its id, so Y and not X remains.
  const board = aBoard("1", 1, "AB", "XY", 2, { side2_names: [" ", "Yvonne"], guest_wo: true });
  const [line] = brettZeilen([board], false);
  expect(line).toMatchObject({ eigene: ["Yvonne"], eigeneIds: ["Y"], fremde: ["A", "B"] });
  expect([line?.gewonnen, line?.eigeneWo, line?.fremdeWo]).toEqual([true, true, false]);
});

test("a score is the federation's, else what the boards add up to", () => {
  const open = aMeeting("1");
  // Home wins the first and the last set, the guests the third, and the 6:6 counts for nobody.
  // Seen from the guests that is 1:2.
  const sets = [
    { home: 6, guest: 4 },
    { home: 6, guest: 6 },
    { home: 2, guest: 6 },
    { home: 6, guest: 1 },
  ];
  const boards = [aBoard("1", 1, "A", "X", 1, { sets }), aBoard("1", 2, "B", "Y", null)];
  expect(begegnungsStand(open, boards, false)).toEqual({
    matches: { eigene: 0, fremde: 1 },
    saetze: { eigene: 1, fremde: 2 },
  });
  expect(begegnungsStand({ ...open, matches_home: 5, matches_guest: 4 }, boards, true).matches).toEqual({
    eigene: 5,
    fremde: 4,
  });
  expect(begegnungsStand(open, [], true)).toEqual({ matches: null, saetze: null });
});

// 4:4 adds up to 8 boards, which the table lacks; 5:4 contradicts a count of 7; and 2.5 is no key
// of the row for 5 boards.
test.each([
  ["ttv ", 5, 4, null, [2, 1]],
  ["TTV", 4, 5, 9, [1, 2]],
  ["TTV", 3, 3, null, [1, 1]],
  ["TTV", 7, 2, null, [2, 0]],
  ["TTV", 4, 4, null, null],
  ["TTV", 5, 4, 7, null],
  ["TTV", 2.5, 2.5, null, null],
  ["TTV", null, 4, null, null],
  ["WTV", 5, 4, null, null],
])("%s %s:%s of %s brings points", (fed, own, other, boards, points) => {
  const found = tirolerPunkte(fed, own, other, boards);
  expect(found && [found.eigene, found.fremde]).toEqual(points);
});
