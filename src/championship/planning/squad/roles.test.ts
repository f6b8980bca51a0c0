/*
 * Checks the pure rules for roles and notes without a backend. The table feeds squads, stored
 * roles and wishes to rollenKarte and compares the outcome as one string, while the last test
 * covers how notes are trimmed and cut.
 */
import { expect, test } from "vitest";
import { notizGekuerzt, type Role, rollenKarte, type Wish } from "./roles";

/**
 * Player ids count from 1: squad(6, 3, 0) gives "1" with 6 appearances, "2" with 3 and "3" with
 * none.
 */
const squad = (...appearances: number[]) =>
  appearances.map((einsaetze, i) => ({ playerId: String(i + 1), einsaetze }));

const wish = (player: string, how: Wish) => new Map([[player, how]]);
const stored = (player_id: string, rolle: Role) => [{ player_id, rolle }];

// In the first row the average is (6 + 3) / 2 = 4.5, so 3 falls short. Counting the player with 0
// would make it 3, and the second would be "stamm" too.
test.each([
  ["the average is that of those who played", squad(6, 3, 0), [], undefined, "stamm ergaenzung ruhend"],
  ["the average itself is enough", squad(4, 4), [], undefined, "stamm stamm"],
  ["nobody has played yet", squad(0, 0), [], undefined, "ruhend ruhend"],
  ["who wants to play is not left out", squad(6, 0), [], wish("2", "stamm"), "stamm ergaenzung"],
  [
    "wanting to play is not enough to carry the team",
    squad(6, 3),
    [],
    wish("2", "stamm"),
    "stamm ergaenzung",
  ],
  ["who wants to rest is not planned", squad(10, 1), [], wish("1", "ruhend"), "ruhend ergaenzung"],
  ["who wants to help out does so", squad(2, 0), [], wish("2", "aushilfe"), "stamm aushilfe"],
  ["a captain decides", squad(9, 1), stored("1", "aushilfe"), wish("1", "ruhend"), "aushilfe! ergaenzung"],
  ["who has left the list does not matter", squad(2), stored("7", "stamm"), undefined, "stamm"],
])("%s", (_rule, players, rows, wishes, roles) => {
  // The map keeps the order of the players, so the words line up with them. A "!" marks a stored
  // role.
  const shown = [...rollenKarte(players, rows, wishes).values()].map(
    ({ rolle, gesetzt }) => rolle + (gesetzt ? "!" : ""),
  );
  expect(shown.join(" ")).toBe(roles);
});

test("a note fits its column and never ends in half an emoji", () => {
  expect([notizGekuerzt("  "), notizGekuerzt(" Knie \n"), notizGekuerzt("x".repeat(250))]).toEqual([
    null,
    "Knie",
    "x".repeat(200),
  ]);
  // The emoji takes two UTF-16 units, and the cut at 200 keeps only its first half, which is then
  // dropped: 199 remain.
  expect(notizGekuerzt(`${"x".repeat(199)}🎾`)).toBe("x".repeat(199));
});
