/*
 * Checks the rules by which players' wishes are counted, merged and compared with the captain's
 * plan. The functions are called directly with small rows, without a backend. Only the competition
 * key comes from the league's own bewerbSchluessel, so the cases on sister teams also depend on
 * how it reads team names.
 */
import { expect, test } from "vitest";
import { bewerbSchluessel } from "../../league/competition";
import { abgleich, antwortAnteil, stammAnderswo, wunschStaende } from "./wishes";

test("the share of answers lies between none and all", () => {
  // Null and a list with nobody on it both give 0, so nothing is divided by zero; 3 of 12 gives
  // 0.25.
  const shares = [null, { geantwortet: 5, gemeldet: 0 }, { geantwortet: 3, gemeldet: 12 }];
  expect(shares.map(antwortAnteil)).toEqual([0, 0, 0.25]);
  // Players may leave the list after they have answered.
  expect(antwortAnteil({ geantwortet: 12, gemeldet: 10 })).toBe(1);
});

test("a player's own word counts before the captain's", () => {
  const wishes = wunschStaende(
    [{ player_id: "1", wunsch: "aushilfe" }],
    [
      { player_id: "1", wunsch: "stamm" },
      { player_id: "2", wunsch: "ruhend" },
    ],
  );
  expect(wishes.get("1")).toEqual({ wunsch: "aushilfe", vomKapitaen: false });
  expect(wishes.get("2")).toEqual({ wunsch: "ruhend", vomKapitaen: true });
  expect(abgleich(wishes.get("1")?.wunsch, "ergaenzung")).toBe("auseinander");
  expect(abgleich(wishes.get("2")?.wunsch, "ruhend")).toBe("einig");
  // Nobody named player 3, so the map gives undefined, which counts as open and not as a
  // disagreement.
  expect(abgleich(wishes.get("3")?.wunsch, "stamm")).toBe("offen");
});

test.each([
  ["a sister team of the same competition", "Herren 1", "stamm", "Herren 1"],
  ["only as a stand-in there", "Herren 1", "aushilfe", null],
  ["another competition", "Herren 35 1", "stamm", null],
  ["the team itself", "Herren 2", "stamm", null],
] as const)("playing regularly elsewhere: %s", (_case, mannschaft, wunsch, found) => {
  expect(stammAnderswo("Herren 2", [{ mannschaft, wunsch }], bewerbSchluessel)).toBe(found);
  // Asked for a team of another competition, even the row that matches for Herren 2 gives null.
  expect(stammAnderswo("U14 1", [{ mannschaft, wunsch }], bewerbSchluessel)).toBe(null);
});
