/*
 * Checks the two steps from past meetings to expected opponents: sorting a team's doubles pairs by
 * the standing after the singles, and laying such a pattern over the boards whose pairs are not
 * known yet.
 */
import { expect, test } from "vitest";
import { aBoard, aMeeting } from "../../league/strength/test-season";
import { doppelMuster, gegnerAusMuster, musterFuer } from "./patterns";
import { type DoublesPair, paar } from "./plans";

test("a team's pairs are told apart by how the singles had gone", () => {
  const meetings = [
    aMeeting("1"),
    aMeeting("2", "2", "1"),
    aMeeting("3"),
    aMeeting("4"),
    aMeeting("5", "3", "4"),
  ];
  const matches = [
    // Ahead at home, and away with the same pair on another board.
    ...[aBoard("1", 1, "A", "X"), aBoard("1", 2, "BA", "XY"), aBoard("1", 3, "CD", "ZW")],
    ...[aBoard("2", 1, "X", "A", 2), aBoard("2", 2, "XY", "CD"), aBoard("2", 3, "ZW", "AB")],
    // Behind, with one player's number missing.
    ...[aBoard("3", 1, "A", "X", 2), aBoard("3", 2, "AB", "XY", 1, { side1_ids: ["A", ""] })],
    // Singles without a winner, and other teams, tell nothing.
    ...[aBoard("4", 1, "A", "X", null), aBoard("4", 2, "AB", "XY")],
    ...[aBoard("5", 1, "A", "X"), aBoard("5", 2, "AB", "XY")],
  ];
  // AB and BA count as one pair. Both pairs played once on board 1 and once on board 2, and 1 is
  // what is kept. Meeting 3 still counts as a round, though its only pair is dropped.
  expect(doppelMuster({ teamId: "1", meetings, matches })).toEqual([
    {
      stand: "vorne",
      runden: 2,
      paare: [
        { ids: ["A", "B"], namen: ["A", "B"], anzahl: 2, brett: 1 },
        { ids: ["C", "D"], namen: ["C", "D"], anzahl: 2, brett: 1 },
      ],
    },
    { stand: "hinten", runden: 1, paare: [] },
  ]);
});

test("nobody is expected on two boards", () => {
  const someone = (playerId: string) => ({ playerId, name: playerId, itn: null, tagesPosition: null });
  const make = ([a, b]: readonly [string, string]) => paar(someone(a), someone(b));
  const pair = (ids: string, brett: number | null) => {
    const both: [string, string] = [ids[0]!, ids[1]!];
    return { ids: both, namen: both, anzahl: 1, brett };
  };
  const pattern = {
    stand: "vorne" as const,
    runden: 1,
    paare: [pair("AB", 1), pair("AC", 2), pair("CD", 1), pair("EF", 3)],
  };
  const expected = (known: (DoublesPair | null)[]) =>
    gegnerAusMuster(known, musterFuer([pattern], "vorne"), make, 4).map(
      (both) => both?.spieler.map(({ playerId }) => playerId).join("") ?? null,
    );
  // AC falls out because A is in AB, CD moves to board 2 because AB has board 1, and no pair is
  // left for board 4.
  expect(expected([])).toEqual(["AB", "CD", "EF", null]);
  // B is known to be on board 2, so AB is out, and board 1 goes to CD, which the pattern has
  // there.
  expect(expected([null, make(["B", "X"])])).toEqual(["CD", "BX", "EF", null]);
  expect(gegnerAusMuster([], musterFuer([pattern], "hinten"), make, 2)).toEqual([null, null]);
});
