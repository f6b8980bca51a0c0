/*
 * Feeds hand-made match rows to the pure functions behind the player statistics, without a
 * database. In `match` side A wins unless a test overrides it, so each expected count follows from
 * the sides the names stand on.
 */
import { expect, test } from "vitest";
import { headToHead, listeUebernehmen, matchesOfPlayer, opponents, trackedPlayers } from "./local-matches";
import { aMatch, aPlayer } from "./match-builder";
import type { MatchRow } from "./types";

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
  // Zoë has three decided matches, Eva and Ida two each, Mia one. The aborted match and the one
  // without a winner don't count. Eva precedes Ida because equal counts keep the order of first
  // appearance.
  expect(records.map(({ name }) => name)).toEqual(["Zoë Müller", "Eva", "Ida", "Mia"]);
  expect(records[0]).toMatchObject({ wins: 1, losses: 1, played: 2, dblWins: 0, dblLosses: 1, dblPlayed: 1 });
});

test("the user's own record leaves out what was recorded for others", () => {
  const matches = [
    match(["Eva"], ["Zoë"], { id: "won", created_at: "2025-05-01" }),
    match(["zoe"], ["Eva"], { id: "lost", tracker_side: "B", created_at: "2025-05-02" }),
    match(["Eva"], ["Zoë"], { id: "for others", tracker_side: null }),
    match(["Eva"], ["Zoë"], { id: "going on", status: "live" }),
    match(["Eva", "Zoë"], ["Ida", "Mia"], { id: "doubles", discipline: "doubles" }),
  ];
  const ids = (found: MatchRow[]) => found.map(({ id }) => id);
  expect(opponents(matches)).toEqual([{ name: "Zoë", wins: 1, losses: 1, played: 2 }]);
  // Newest first, while `matchesOfPlayer` below sorts oldest first.
  expect(ids(headToHead(matches, "ZOE"))).toEqual(["lost", "won"]);
  // Eva is the user here, and the search looks at the other side alone.
  expect(ids(headToHead(matches, "Eva"))).toEqual([]);
  expect(ids(matchesOfPlayer(matches, "Eva"))).toEqual(["won", "lost", "for others"]);
});

// The list stays just when the screen already shows state 3 and the store was at 3 throughout the
// reading.
test.each([
  [null, 3, 3, true],
  [3, 3, 3, false],
  [2, 3, 3, true],
  [3, 3, 4, true],
])("shown at %s, read from %i to %i: replaces the list %s", (shown, before, after, replaces) =>
  expect(listeUebernehmen(shown, before, after)).toBe(replaces),
);
