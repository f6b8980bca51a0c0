/*
 * Pins how draw labels and match counts turn into divisions, disciplines and round names. Small
 * literal rows go straight into the functions, so no backend is involved.
 */
import { expect, test } from "vitest";
import { divisionAusDrawLabel, drawRundenNamen, gltaRundeFuer, zuletztGemeldet } from "./draws";

test.each([
  ["Men's Singles Open", "open", "singles"],
  ["Men&#39;s Doubles C", "c", "doubles"],
  ["MS A &amp; B", "a", "singles"],
  ["WD-d", "d", "doubles"],
  ["AGS B Consolation", "b", "singles"],
  ["Mixed", null, null],
  ["  ", null, null],
  [null, null, null],
])("draw label %s", (label, division, disziplin) =>
  expect(divisionAusDrawLabel(label)).toEqual({ division, disziplin }),
);

test("the division entered last is that of the newest tournament", () => {
  const draw = (tournament_guid: string, draw_no: number, draw_label: string) => ({
    tournament_guid,
    draw_no,
    draw_label,
  });
  // The repeated "new" row shares tournament and draw number, so it counts once. "undated" has no
  // date and sorts behind dated draws, yet still supplies doubles as the sole candidate.
  const rows = [
    draw("old", 1, "MS C"),
    draw("undated", 1, "MS D"),
    draw("new", 1, "MS B"),
    draw("new", 1, "MS B"),
    draw("undated", 2, "MD D"),
  ];
  const dates = new Map([
    ["old", "2022-07-01"],
    ["new", "2024-07-01"],
  ]);
  expect(zuletztGemeldet(rows, dates)).toEqual({
    singles: { division: "b", jahr: "2024" },
    doubles: { division: "d", jahr: null },
  });
});

test("only a knock-out names its rounds", () => {
  const rounds = (...partien: number[]) => partien.map((count, i) => ({ round: i + 1, partien: count }));
  // Seven matches fit because byes may leave a round short: three rounds before the last allow up
  // to 2 ** 3 = 8, and 2 ** 4 = 16 players are left.
  expect(drawRundenNamen(rounds(7, 4, 2, 1))).toEqual([
    { art: "letzte", n: 16 },
    { art: "viertelfinale" },
    { art: "halbfinale" },
    { art: "finale" },
  ]);
  // Five exceeds the 2 ** 2 = 4 matches possible two rounds before a final, so every round loses
  // its knock-out name.
  expect(drawRundenNamen(rounds(5, 2, 1)).map(({ art }) => art)).toEqual(["runde", "runde", "runde"]);
  expect(drawRundenNamen(rounds(1))).toEqual([{ art: "runde", n: 1 }]);
});

test.each([
  [[1, 1, 2], 2, { art: "finale" }],
  [[2, 1, 1], 1, { art: "halbfinale" }],
  [[1, 1, 2, 2], 2, { art: "runde", n: 2 }],
  [[1, 1, 2], 3, null],
  // A group of three.
  [[1, 2, 3], 3, { art: "runde", n: 3 }],
])("in a draw with matches in the rounds %j, round %i is %j", (rounds, round, name) => {
  expect(
    gltaRundeFuer(
      rounds.map((no) => ({ round: no })),
      round,
    ),
  ).toEqual(name);
});
