/*
 * Checks how the pool of names is gathered and how it is narrowed by typing.
 */
import { expect, test } from "vitest";
import { aMatch, aPlayer } from "@/store/match-builder";
import { namePool, suggestionsFor } from "./name-suggestions";

test("favourites come first, and everybody once", () => {
  const favorites = [
    { ref_type: "local", ref_key: "Ida Huber", display_name: null },
    { ref_type: "oetv", ref_key: "NU1", display_name: " Eva Gruber " },
    { ref_type: "glta", ref_key: "guid", display_name: null },
    { ref_type: "local", ref_key: "ida  HUBER", display_name: null },
  ] as const;
  // "éva gruber" folds to the same key as the favourite, whose spelling stays, so the match adds
  // only Mia. The favourite without a display name adds nobody.
  const match = aMatch({
    status: "finished",
    winner_side: "A",
    players: [aPlayer("A", "Mia"), aPlayer("B", "éva gruber")],
  });
  expect(namePool(favorites, [match])).toEqual({
    names: ["Ida Huber", "Eva Gruber", "Mia"],
    favorites: new Set(["ida huber", "eva gruber"]),
  });
});

// Seven names are in the pool, but six at most are offered. "e" also finds Zoë, as accents are
// folded away.
test.each([
  ["", [], ["Anna", "Änne", "Eva", "Ida", "Mia", "Lea"]],
  ["", ["anna", ""], ["Änne", "Eva", "Ida", "Mia", "Lea", "Zoë"]],
  ["AN", [], ["Anna", "Änne"]],
  ["anna", [], []],
  ["e", ["Eva"], ["Änne", "Lea", "Zoë"]],
])("for %j, with %j on the court, %j are offered", (typed, taken, offered) =>
  expect(suggestionsFor(["Anna", "Änne", "Eva", "Ida", "Mia", "Lea", "Zoë"], typed, taken)).toEqual(offered),
);
