/*
 * Checks that the tally leaves out walkovers and placeholders, sorts by family name, and can be
 * cut short with favourites in front.
 */
import { expect, test } from "vitest";
import { kurzliste, tallyFromOetv } from "./tally";

/**
 * Without the last two arguments the match is still open.
 */
const row = (
  one: string[],
  two: string[],
  winner_side: 1 | 2 | null = null,
  result: string | null = null,
) => ({
  side1_names: one,
  side2_names: two,
  winner_side,
  result,
});

test("the tally counts played matches and knows who is still in", () => {
  const tally = tallyFromOetv([
    row(["Ida Egger"], ["Eva Huber"], 1, "6:4 6:4"),
    row(["Ida Egger"], ["N.N."]),
    row(["Eva Huber", "Ben Auer"], ["Zoe Auer", "Max Öller"]),
    row(["Tom Abt"], ["Leo Abt"], 1, "w.o."),
    row(["Uwe Lang"], ["unbekannt"], 1),
    row(["Uwe Lang"], []),
  ]);
  // Tom Abt had only a walkover and Uwe Lang only a decided or empty pairing, so neither appears.
  expect(tally.map(({ name, won, lost, pending }) => `${name} ${won}:${lost}${pending ? " +" : ""}`)).toEqual(
    ["Ben Auer 0:0 +", "Zoe Auer 0:0 +", "Ida Egger 1:0 +", "Eva Huber 0:1 +", "Max Öller 0:0 +"],
  );
  const short = kurzliste(tally, new Set(["Max Öller", "Eva Huber"]), 3);
  expect(short.map(({ name }) => name)).toEqual(["Eva Huber", "Max Öller", "Ben Auer"]);
});
