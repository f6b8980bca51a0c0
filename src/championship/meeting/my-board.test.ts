import { expect, test } from "vitest";
import type { MeetingChance } from "../league/strength/meeting-chance";
import type { SquadPlayer } from "../league/strength/squad-analysis";
import type { LineupPlace } from "./lineup/lineups";
import { boardInLineup, meinBrett, type SetPlace } from "./my-board";

const player = (playerId: string) => ({ playerId, name: playerId }) as SquadPlayer;
const lineup = (singles: string, ...pairs: string[]) => ({
  einzel: [...singles].map((id) => (id === "-" ? null : player(id))),
  doppel: pairs.map((pair) => [...pair].map(player) as [SquadPlayer, SquadPlayer]),
  geschaetzt: false,
});

/** Three singles and two doubles; E and F play doubles only. */
const chance = {
  aufstellungEigene: lineup("ABC", "AB", "EF"),
  aufstellungFremde: lineup("XY-", "XY", "VW"),
  jeMatch: [0.1, 0.2, 0.3, 0.4, 0.5],
} as MeetingChance;

const single = (position: number): SetPlace => ({ doppel: false, position });
const double = (position: number): SetPlace => ({ doppel: true, position });

test.each<[string, string | null, SetPlace | null, string | null]>([
  ["as expected", "B", null, "E2 mit - gegen Y 0.2"],
  ["doubles only", "E", null, "D2 mit F gegen VW 0.5"],
  ["an opponent is missing", "C", null, "E3 mit - gegen - 0.3"],
  ["the captain wants it otherwise", "E", single(1), "E1 mit - gegen X 0.1"],
  ["the captain wants it so", "E", double(2), "D2 mit F gegen VW 0.5"],
  ["another partner than expected", "E", { ...double(2), partner: player("G") }, "D2 mit G gegen VW 0.5"],
  ["a place that nobody knows anything of", "E", double(7), "D7 mit - gegen - null"],
  ["not expected to play", "Z", null, null],
  ["not linked", null, null, null],
])("%s", (_case, id, set, expected) => {
  const board = meinBrett(id, chance, set);
  const text =
    board &&
    `${board.doppel ? "D" : "E"}${board.position} mit ${board.partner?.name ?? "-"} gegen ${
      board.gegner.map(({ name }) => name).join("") || "-"
    } ${board.chance}`;
  expect(text).toBe(expected);
});

test("once there is a lineup, only its players have a board", () => {
  const place = (player_id: string, more: Partial<LineupPlace>): LineupPlace => ({
    player_id,
    rolle: "einzel",
    position: null,
    doppel_brett: null,
    ...more,
  });
  const places = [
    place("C", { position: 1, doppel_brett: 1 }),
    place("F", { rolle: "doppel", doppel_brett: 1 }),
    place("B", { rolle: "ersatz" }),
  ];
  const boardOf = (meineNu: string, set = places) => {
    const board = boardInLineup({ meineNu, places: set, basis: [] }, chance);
    return board && [board.doppel, board.position, board.partner?.playerId, board.gesetzt];
  };
  expect(boardOf("C")).toEqual([false, 1, undefined, true]);
  expect(boardOf("F")).toEqual([true, 1, "C", true]);
  expect([boardOf("A"), boardOf("B")]).toEqual([null, null]);
  expect(boardOf("A", [])).toEqual([false, 1, undefined, false]);
});
