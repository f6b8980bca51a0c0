/*
 * Checks how rows of the federation become listed matches and heads, and how results and
 * provisional days are worked out. The fixtures are partial rows cast to the full type, so fields
 * that a test does not name are undefined.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import { headOfListed, ownListedMatch, playerListedMatch, provisionalDay, setsAndGames } from "./match-facts";

/**
 * The second opponent's name is a blank, which must count as no player at all.
 */
const doubles = {
  has_won: true,
  single: false,
  result: "6:4 7:6(5)",
  itn_before: 5,
  itn_delta: -0.05,
  double_partner: "Eva Gruber",
  partner_id: "NU2",
  opponent_name: "Ida Lang",
  opponent_id: "NU3",
  opponent_itn: 4.8,
  opponent_double_partner: " ",
} as OetvMatchRow;

const ANNA = { nu: "NU1", name: "Anna Berger" };

test("the user stands on top, and everybody whose number is known has a way to the dossier and a rating", () => {
  const match = ownListedMatch({ match: doubles, ich: ANNA }, "ich", 5.4, 4.9);
  const { oben, unten, sieger } = headOfListed(match, {
    profile: new Map(),
    bewegungen: new Map([["NU3", { vorher: 4.8, delta: 0.05 }]]),
  });
  // Anna's change comes from the row itself, 5 - 0.05 = 4.95. Eva has neither a row value nor an
  // entry in the map, so hers stays null.
  expect(oben.spieler).toMatchObject([
    { name: "Anna Berger", du: true, ziel: null, rechnung: { vorher: "5,000", nachher: "4,950" } },
    { name: "Eva Gruber", itn: 5.4, ziel: "/oetv/player/NU2", rechnung: null },
  ]);
  // Ida's change comes from the map, 4.8 + 0.05 = 4.85. The array must also match in length, which
  // proves that the blank partner was dropped.
  expect(unten.spieler).toMatchObject([{ name: "Ida Lang", rechnung: { nachher: "4,850" } }]);
  expect([oben.saetze, unten.saetze, sieger]).toEqual([["6", "7"], ["4", "6"], "oben"]);
});

test("until a match is rated, the current ITN tells how it was likely to end", () => {
  // With `itn_before` null the current 4.8 steps in and meets an opponent of 4.8, hence the even
  // chance.
  const row = { ...doubles, single: true, itn_before: null, itn_delta: null };
  const match = ownListedMatch({ match: row, ich: ANNA }, "ich", null, 4.8);
  expect(match).toMatchObject({ oben: [{ itn: 4.8, rechnung: null }, {}], siegchance: 0.5 });
});

test("a match without names still tells the rating, a walkover has no winner and no chance", () => {
  // No opponent has a name, so one dash stands in and keeps the rating of 4.8.
  const row = { ...doubles, double_partner: null, opponent_name: null, result: "w.o." } as OetvMatchRow;
  const match = ownListedMatch({ match: row, ich: { nu: null, name: null } }, "Anna", null, null);
  expect(match).toMatchObject({
    oben: [{ name: "Anna" }],
    unten: [{ name: "—", itn: 4.8 }],
    siegchance: null,
  });
  expect(headOfListed(match, { profile: new Map(), bewegungen: new Map() }).sieger).toBeNull();
});

test("somebody else's match has that player on top", () => {
  const row = {
    player_id: "NU9",
    won: false,
    result: "2:6 3:6",
    fed_rank: 4,
    fed_rank_delta: 0.1,
    partner_name: "Eva",
    opponent_name: "Ida",
    opponent_rank: 4,
  } as OetvPlayerMatchRow;
  // Eva's id is null because this kind of row is never asked for the partner's number; 4 against 4
  // gives 0.5.
  const match = playerListedMatch(row, "Mia");
  expect(match).toMatchObject({
    oben: [
      { name: "Mia", id: "NU9" },
      { name: "Eva", id: null },
    ],
    siegchance: 0.5,
  });
});

// Games are added up over the sets: 6+7 to 4+6 is 13:10. A final set of 1:0 counts as one set and
// one game, so 6+3+1 to 4+6+0 is 10:10.
test.each([
  ["6:4 7:6(5)", "2:0", "13:10"],
  ["6:4 3:6 1:0", "2:1", "10:10"],
  ["w.o.", null, null],
  [null, null, null],
])("%s is %s in sets and %s in games", (result, saetze, spiele) => {
  expect(setsAndGames(result)).toEqual({ saetze, spiele });
});

test("a day whose matches all began at one value has only a likely end", () => {
  const day = (...rows: [itn_before: number, itn_delta: number][]) =>
    provisionalDay(
      rows.map(
        ([itn_before, itn_delta]) => ({ played_on: "2025-05-03", itn_before, itn_delta }) as OetvMatchRow,
      ),
    );
  // All three start at 5, so their changes are summed: 5 - 0.05 - 0.1 = 4.85. The row with a
  // change of 0 is not counted, which leaves two matches. In the next case the second match starts
  // at 4.95, where the first one ended, so nothing is provisional.
  expect(day([5, -0.05], [5, -0.1], [5, 0])).toEqual({ ende: 4.85, delta: -0.15, partien: 2 });
  expect(day([5, -0.05], [4.95, -0.1])).toBeNull();
});
