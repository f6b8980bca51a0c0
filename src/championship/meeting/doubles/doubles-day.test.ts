/*
 * Checks how a meeting's doubles are prepared: who plays where, the score that the doubles start
 * from, which opponents to expect, and how a plan goes into a lineup and back out. Players are
 * single letters, so a pair reads as two of them, and the scenarios share a small format and one
 * list.
 */
import { expect, test } from "vitest";
import { aBoard, aListRow, aMeeting } from "../../league/strength/test-season";
import type { LineupPlace } from "../lineup/lineups";
import {
  adviceFor,
  matchZeilen,
  openDoubles,
  opposingPairs,
  pairsIn,
  unserFeld,
  withDoubles,
} from "./doubles-day";
import { doppelMuster } from "./patterns";
import { type DoublesPair, paar } from "./plans";

const format = { einzel: 2, doppel: 2 };
const list = [..."ABCDE"].map((id, i) => aListRow(id, i + 1, 4 + i / 2));

const place = (
  player_id: string,
  rolle: LineupPlace["rolle"],
  position: number | null = null,
  doppel_brett: number | null = null,
): LineupPlace => ({ player_id, rolle, position, doppel_brett });

const idsOf = (pair: DoublesPair | null | undefined) =>
  pair?.spieler.map(({ playerId }) => playerId).join("") ?? null;

test("our players' places are those they played, else those of the lineup, else those of the list", () => {
  const played = matchZeilen(
    [aBoard("1", 1, "X", "C"), aBoard("1", 2, "Y", "A"), aBoard("1", 3, "XY", "AC")],
    false,
  );
  const lineup = [place("B", "einzel", 1), place("A", "einzel"), place("E", "ersatz")];
  const field = (...[lines, rows]: [typeof played, LineupPlace[]]) =>
    unserFeld(lines, rows, list, format).map(
      ({ playerId, tagesPosition }) => `${playerId}${tagesPosition ?? "-"}`,
    );
  // Ours is the second side here, as matchZeilen gets false. Singles that were played win over the
  // lineup, so C and A have places 1 and 2. B, lined up for a singles, is not added, while E, with
  // another role, joins without a place.
  expect(field(played, lineup)).toEqual(["C1", "A2", "E-"]);
  expect(field([], lineup)).toEqual(["B1", "A-", "E-"]);
  expect(field([], [])).toEqual(["A1", "B2"]);
});

test("the score before the open doubles is known once everything before them is decided", () => {
  const singles = [aBoard("1", 1, "A", "X"), aBoard("1", 2, "B", "Y")];
  const scoreOf = (...boards: Parameters<typeof matchZeilen>[0]) => {
    const lines = matchZeilen(boards, true);
    return openDoubles(lines, format, unserFeld(lines, [], list, format));
  };
  expect(scoreOf(...singles)).toEqual({
    ...{ basis: 2, offen: 2, standStart: 2, gespielteSummen: [] },
    isKnown: true,
  });
  // One of two singles is decided, so the score is not known and half of the basis is assumed:
  // floor(2 / 2) = 1.
  expect(scoreOf(singles[0]!)).toMatchObject({ basis: 2, standStart: 1, isKnown: false });
  // A decided doubles raises the basis to 2 + 1 = 3 and leaves 2 - 1 = 1 open. Our wins stay at 2,
  // as the other side won it. The places of A and B add up to 1 + 2 = 3.
  expect(scoreOf(...singles, aBoard("1", 3, "AB", "XY", 2))).toEqual({
    basis: 3,
    offen: 1,
    standStart: 2,
    isKnown: true,
    gespielteSummen: [3],
  });
  // A doubles player without a singles has no place to add.
  expect(scoreOf(...singles, aBoard("1", 3, "AE", "XY")).gespielteSummen).toEqual([null]);
});

test("the opponents expected are the published ones, else the pattern of the standing, else the usual ones", () => {
  const rivals = [..."XYZW"].map((id) => aListRow(id, null, 5));
  const lines = matchZeilen([aBoard("1", 1, "A", "X", null), aBoard("1", 3, "AB", "XY", null)], true);
  const usual = [..."ab"].map(() => ({
    ids: ["Z", "W"] as [string, string],
    namen: ["", ""] as [string, string],
  }));
  const frequent = usual.map((pair) => ({ ...pair, anzahl: 1, itnMittel: null }));
  const pairs = opposingPairs(lines, 2, frequent, rivals);
  expect([pairs.gegner.map(idsOf), pairs.gegnerEcht.map(idsOf)]).toEqual([
    ["XY", "ZW"],
    ["XY", null],
  ]);
  // Nobody plays on two boards.
  const often = ["ZW", "ZX", "XY"].map((pair) => ({ ...frequent[0]!, ids: [...pair] as [string, string] }));
  expect(opposingPairs([], 2, often, rivals).gegner.map(idsOf)).toEqual(["ZW", "XY"]);
  const muster = doppelMuster({
    teamId: "2",
    meetings: [aMeeting("5", "2", "1")],
    matches: [aBoard("5", 1, "X", "A"), aBoard("5", 2, "XZ", "AB"), aBoard("5", 3, "WV", "CD")],
  });
  const kader = unserFeld(
    [],
    [..."ABCD"].map((id, i) => place(id, "einzel", i + 1)),
    list,
    format,
  );
  const day = { format, kader, muster, fremdeListe: rivals, ...pairs, ...openDoubles([], format, kader) };
  const expected = (wins: number) =>
    adviceFor(day, wins).plaene[0]?.bretter.map(({ gegner }) => idsOf(gegner));
  // They have never been level, but ahead once.
  expect(expected(1)).toEqual(["XY", "ZW"]);
  // Without a win of ours in a basis of 2 they lead 2 to 0, so the pattern of a lead applies. Its
  // XZ falls away because X is published on the first board, and the other pair takes the second.
  expect(expected(0)).toEqual(["XY", "VW"]);
});

test("a plan changes the doubles of the stored lineup and nothing else", () => {
  const squad = unserFeld(
    [],
    [..."ABCD"].map((id, i) => place(id, "einzel", i + 1)),
    list,
    format,
  );
  const [a, b, c, d] = squad;
  const board = (nr: number, pair: DoublesPair) => ({ nr, paar: pair, gegner: null, p: null });
  const plan = { bretter: [board(1, paar(a!, c!))] };
  const lineup = [place("A", "einzel", 1), place("B", "einzel", 2, 1), place("E", "ersatz")];
  // A takes the plan's board, B loses the old one, and C joins with singles place 3 from the
  // squad. Everyone in the given squad who is not lined up joins, so slice has to keep D out.
  expect(withDoubles(lineup, squad.slice(0, 3), plan)).toEqual([
    place("A", "einzel", 1, 1),
    place("B", "einzel", 2),
    place("E", "ersatz"),
    place("C", "einzel", 3, 1),
  ]);
  const stored = [place("C", "einzel", 3, 2), place("A", "einzel", 1, 1), place("X", "doppel", null, 1)];
  // Boards come out by number, whatever the order of the rows. X and Y are not in the squad: A is
  // left alone on board 1, and board 3 disappears with Y.
  expect(pairsIn([...stored, place("Y", "doppel", null, 3), place("B", "einzel", 2)], squad)).toEqual([
    [a!.name],
    [c!.name],
  ]);
  // Without a singles place B joins for the doubles alone. D is in the plan but not in the given
  // squad, so no row is made.
  expect(withDoubles([], [{ ...b!, tagesPosition: null }], { bretter: [board(2, paar(b!, d!))] })).toEqual([
    place("B", "doppel", null, 2),
  ]);
});
