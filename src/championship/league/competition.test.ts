/*
 * Pins down what is read from the federation's free-text team names: the competition, the team's
 * number, the format of a meeting and who may play. The later tests build on the same names to
 * split and group a club's teams.
 */
import { describe, expect, test } from "vitest";
import {
  bewerbSchluessel,
  bewerbText,
  gleicheAltersklasse,
  kannSpielen,
  mannschaftsNummer,
  mmFormat,
  nachBewerb,
  placesOf,
  siegSchwelle,
  teileMannschaften,
} from "./competition";

describe("what a team's name says", () => {
  // The size in brackets is removed before the number is looked for, so "Herren 45 3 (4er)" leaves
  // 45 and 3, and 45 is skipped as an age class. In "U12 1" the 12 is no age class and is itself
  // taken.
  test.each([
    ["Herren 1", "herren:ak", 1],
    [" damen 35 2 ", "damen:35", 2],
    ["Herren 45 3 (4er)", "herren:45", 3],
    ["Herren (6er) 1", "herren:ak", 1],
    ["Damen 55", "damen:55", null],
    ["Herren 60 Doppel", "herren:60d", null],
    ["Herren 0", "herren:ak", null],
    ["U12 1", null, 12],
    ["Jugend U 14", null, 14],
    ["Kids Cup", null, null],
    ["Herrenrunde", null, null],
    ["", null, null],
    [null, null, null],
  ])("%s", (name, key, number) => {
    expect([bewerbSchluessel(name), mannschaftsNummer(name)]).toEqual([key, number]);
  });

  test("classes are the same by what is played, not by number", () => {
    expect(gleicheAltersklasse("Herren 45 1", "Herren 45 2 (4er)")).toBe(true);
    expect(gleicheAltersklasse("Herren 60 1", "Herren 60 Doppel")).toBe(false);
    // Youth teams have no key, and two missing keys do not count as equal.
    expect(gleicheAltersklasse("U12 1", "U12 2")).toBe(false);
  });

  test.each([
    ["herren:ak", { schluessel: "mm.bewerb.herrenAk" }],
    ["damen:akd", { schluessel: "mm.bewerb.damenAk" }],
    ["damen:35", { schluessel: "mm.bewerb.damen", werte: { n: 35 } }],
    ["herren:60d", { schluessel: "mm.bewerb.herrenDoppel", werte: { n: 60 } }],
    ["herren:", null],
    ["herren:x", null],
    [null, null],
  ])("the words for %s", (key, text) => expect(bewerbText(key)).toEqual(text));
});

// The last three values are singles and doubles, the wins that decide a meeting, and the players
// needed. Six and three make nine matches, so five decide; four and two make six, so four do. Four
// doubles alone need eight players. "(4er)" is smaller than the five singles in the catalogue, so
// that format is not used, while "(6er)" leaves it standing.
test.each([
  ["TTV", "Herren 1", "Sommer 2026", [6, 3], 5, 6],
  [" ttv ", "Herren 65 1", "", [4, 2], 4, 4],
  ["TTV", "Herren 45 1 (6er)", "Sommer 2026", [5, 2], 4, 5],
  ["TTV", "Herren 45 1 (4er)", "Sommer 2026", null, null, 6],
  ["TTV", "Herren 60 Doppel", "Sommer 2026", [0, 4], 3, 8],
  ["TTV", "Herren 40 1", "Sommer 2026", null, null, 6],
  ["TTV", "Herren 1", "Winter 2026", null, null, 6],
  ["WTV", "Herren 1", "Sommer 2026", null, null, 6],
])("%s %s in %s has its format", (fed, name, season, format, threshold, places) => {
  const found = mmFormat(fed, name, season);
  expect(found && [found.einzel, found.doppel]).toEqual(format);
  // Without a format there is no threshold, but placesOf still answers with 6.
  expect([siegSchwelle(found), placesOf(found)]).toEqual([threshold, places]);
});

// In 2026 someone born in 1981 counts as 45 and may play, one born in 1982 as 44 and may not.
// Gender is compared before age, so the wrong one gives false even without a year of birth.
test.each([
  ["Herren 1", "herren", null, true],
  ["Herren 45 1", "herren", 1981, true],
  ["Herren 45 1", "herren", 1982, false],
  ["Herren 45 1", "herren", null, null],
  ["Herren 45 1", "damen", null, false],
  ["Herren 45 1", null, 1950, null],
  ["U12 1", "herren", 2015, false],
  ["Unbekannt", "herren", 1980, null],
] as const)("whether %s is for %s of %s", (name, geschlecht, geburtsjahr, answer) => {
  expect(kannSpielen(name, { geschlecht, geburtsjahr }, 2026)).toBe(answer);
});

test("a club's teams are told apart by whose they are, and by competition", () => {
  const team = (name: string, auf_liste = false, ist_kapitaen = false, fed = "TTV") =>
    ({ name, auf_liste, ist_kapitaen, fed, club_nr: "1", club_name: "TC Nord" }) as const;
  const teams = [
    team("Herren 1", true, true),
    team("Herren 2", false, true),
    team("Herren 45 1"),
    team("Damen 1", false, true),
    team("Herren 3", false, false, "WTV"),
  ];
  // With no year of birth "Herren 45 1" cannot be decided, and only a clear false leads to
  // uebrige, so it counts as possible. "Damen 1" is ruled out by gender before it matters that the
  // player leads it.
  const split = teileMannschaften(teams, { geschlecht: "herren", geburtsjahr: null }, 2026);
  const names = [split.meine, split.gefuehrt, split.moeglich, split.uebrige].map((list) =>
    list.map(({ name }) => name),
  );
  expect(names).toEqual([["Herren 1"], ["Herren 2"], ["Herren 45 1", "Herren 3"], ["Damen 1"]]);
  // "Herren 3" has the key of the first group but another federation, so it gets a group of its
  // own. The youth team is in none.
  expect(
    nachBewerb([...teams, team("U12 1")]).map((group) => [group.schluessel, group.teams.length]),
  ).toEqual([
    ["herren:ak", 2],
    ["herren:45", 1],
    ["damen:ak", 1],
    ["herren:ak", 1],
  ]);
});
