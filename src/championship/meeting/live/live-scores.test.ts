/*
 * Checks that live boards only fill gaps between the official ones, and that a match number leads
 * back to the place it came from.
 */
import { expect, test } from "vitest";
import { aBoard } from "../../league/strength/test-season";
import { ausMatchNummer, hatLive, type LiveBoard, matchNummer, verschmelze } from "./live-scores";

test("live boards fill in what the federation does not have yet", () => {
  const live = (match_no: number): LiveBoard =>
    ({
      meeting_id: "m",
      match_no,
      sets: [{ home: 6, guest: 1 }],
      winner_side: null,
      erfasst_am: "",
    }) as const;
  const official = [aBoard("m", 3, "A", "X")];
  const facts = { game_type: "double", side1_names: ["Ada"] };
  // Board 3 is in both lists and keeps its official version. Board 1 gets no facts and falls back
  // to a single without names.
  const boards = verschmelze(official, [live(7), live(3), live(1)], (no) => (no === 7 ? facts : null));
  expect(boards.map((board) => [board.match_no, board.game_type, board.side1_names, !!board.live])).toEqual([
    [1, "single", [], true],
    [3, "single", ["A"], false],
    [7, "double", ["Ada"], true],
  ]);
  expect([hatLive(boards), hatLive(verschmelze(official, []))]).toEqual([true, false]);
});

test("doubles are numbered behind the singles", () => {
  // The two places on either side of the border: 6 is the last single, 7 the first double.
  for (const place of [
    { doppel: false, position: 6 },
    { doppel: true, position: 1 },
  ]) {
    expect(ausMatchNummer(6, matchNummer(6, place))).toEqual(place);
  }
});
