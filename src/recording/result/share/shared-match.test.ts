/*
 * Checks how names are fitted to a width and how a score summary is split into one row for each
 * side.
 */
import { expect, it } from "vitest";
import { aMatch, aPlayer } from "@/store/match-builder";
import { fitNames, sharedSides } from "./shared-match";

it("keeps names whole, then shrinks first names to an initial, then the letters", () => {
  const fitted = (width: number, ...names: string[]) => {
    const players = names.map((name, i) => aPlayer(i % 2 ? "B" : "A", name));
    const { sides, size } = fitNames(sharedSides(aMatch({ players })), width, [11, 15]);
    return [...sides.flatMap((side) => side.names), Math.round(size)];
  };
  expect(fitted(160, "Anna Berger", "Lisa")).toEqual(["Anna Berger", "Lisa", 15]);
  // 20 letters allow only 160 / (20 * 0.64) = 12.5, below 15, so both names are shortened; the 12
  // that remain would allow 20.8, which is capped at 15.
  expect(fitted(160, "Maximilian Oberhuber", "Lisa Mayr")).toEqual(["M. Oberhuber", "L. Mayr", 15]);
  expect(fitted(100, "Maximilian Oberhuber", "Tobi")).toEqual(["M. Oberhuber", "Tobi", 13]);
  // 60 / (12 * 0.64) is 7.8, so the lower bound of 11 holds.
  expect(fitted(60, "Maximilian Oberhuber", "Tobi")).toEqual(["M. Oberhuber", "Tobi", 11]);
  // Without names the longest counts as one letter, which avoids a division by zero.
  expect(fitted(160)).toEqual([15]);
});

it("gives each side its games, its tiebreak points and who won", () => {
  // The (5) belongs to the side that lost the tiebreak, and the bracketed match tiebreak counts as
  // a third set with its points as games.
  const match = aMatch({ winner_side: "B", score_summary: "7:6(5) 3:6 [8:10] ret." });
  const rows = sharedSides(match).map(({ sets, isWinner }) => [
    ...sets.map(
      ({ games, tiebreak, isLost }) => `${games}${tiebreak ? `(${tiebreak})` : ""}${isLost ? "-" : "+"}`,
    ),
    isWinner,
  ]);
  expect(rows).toEqual([
    ["7+", "3-", "8-", false],
    ["6(5)-", "6+", "10+", true],
  ]);
});
