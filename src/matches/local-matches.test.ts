/*
 * Checks how matches are counted per player across spellings, and when a list read from the store
 * replaces the one on screen.
 */
import { expect, test } from "vitest";
import { aMatch, aPlayer } from "@/store/match-builder";
import type { MatchRow } from "@/store/types";
import { listeUebernehmen, trackedPlayers } from "./local-matches";

const match = (a: string[], b: string[], fields: Partial<MatchRow> = {}) =>
  aMatch({
    status: "finished",
    winner_side: "A",
    players: [...a.map((name) => aPlayer("A", name)), ...b.map((name) => aPlayer("B", name))],
    ...fields,
  });

test("players are counted over every spelling of their name, the most frequent first", () => {
  const records = trackedPlayers([
    match(["Eva"], ["Zoë Müller"]),
    match(["ZOE  MULLER"], ["Ida"], { status: "retired", tracker_side: null }),
    match(["Zoë Müller", "Eva"], ["Ida", "Mia"], { discipline: "doubles", winner_side: "B" }),
    match(["Eva"], ["Mia"], { status: "aborted" }),
    match(["Eva"], ["Mia"], { winner_side: null }),
  ]);
  // Zoë has three matches, Eva and Ida two each, Mia one; the aborted match and the one without a
  // winner do not count. A tie keeps the order of first appearance.
  expect(records.map(({ name }) => name)).toEqual(["Zoë Müller", "Eva", "Ida", "Mia"]);
  expect(records[0]).toMatchObject({ wins: 1, losses: 1, played: 2, dblWins: 0, dblLosses: 1, dblPlayed: 1 });
});

// Only a store at 3 throughout keeps the list; 2 on screen is behind, and 3 to 4 changed during
// the reading.
test.each([
  [null, 3, 3, true],
  [3, 3, 3, false],
  [2, 3, 3, true],
  [3, 3, 4, true],
])("shown at %s, read from %i to %i: replaces the list %s", (shown, before, after, replaces) =>
  expect(listeUebernehmen(shown, before, after)).toBe(replaces),
);
