/*
 * Checks the pure steps between a federation's answer and the list: splitting a typed name,
 * turning rows into hits, filtering them, keeping one ranking row per player, and adding a flag.
 * No backend is needed, as the inputs are built by two small helpers.
 */
import { expect, test } from "vitest";
import type { GltaRankingRow } from "@/federation/types";
import { landMitFlagge } from "./country-flags";
import { bereinigeFilter, filtere, filterOptionen, itnBereichVon } from "./hit-filter";
import { ausGltaZeile, ausOetvTreffer, eineZeileJeSpieler, untertitel, zerlegeNamen } from "./player-hit";

/**
 * Builds a hit from a bare player; whatever the test passes is spread last and so replaces the
 * defaults.
 */
const player = (more: object) =>
  ausOetvTreffer({
    ...{ playerId: "NU1", firstname: null, lastname: null, clubName: null, federation: null, itn: null },
    birthYear: null,
    ...more,
  });

// Without a comma the last word is the surname; with one, everything before it is. Repeated blanks
// between first names shrink to one.
test.each([
  ["  Huber ", "Huber", ""],
  ["Anna  Maria Huber", "Huber", "Anna Maria"],
  ["van der Berg, Anna   Maria", "van der Berg", "Anna Maria"],
  [" ", "", ""],
])("%j is a surname and first names", (typed, nachname, vorname) => {
  expect(zerlegeNamen(typed)).toEqual({ nachname, vorname });
});

test("a player without a name is called by their number, and blanks are no club", () => {
  // The blank club becomes null and drops out of the subtitle, which leaves the trimmed
  // association.
  const hit = player({ clubName: " ", federation: " STTV " });
  expect([hit.name, untertitel(hit)]).toEqual(["NU1", "STTV"]);
});

test("a filter offers what the hits have and forgets what they lack", () => {
  const hits = [
    player({ itn: 10, federation: "WTV" }),
    player({ itn: 10.3, federation: "STTV" }),
    player({ itn: 3, federation: "WTV" }),
  ];
  // 10 still belongs to the last range, 10.3 lies beyond it, and 3 opens the second one.
  expect(hits.map(({ itn }) => itnBereichVon(itn))).toEqual(["7-10", null, "3-5"]);
  expect(filterOptionen(hits, "itnBereich")).toEqual(["3-5", "7-10"]);
  expect(filterOptionen(hits, "verband")).toEqual(["STTV", "WTV"]);
  expect(filtere(hits, { verband: "WTV", itnBereich: "7-10" })).toEqual([hits[0]]);
  // No hit is from "KTV", so that choice goes. The null club was no choice to begin with, and 3
  // keeps "3-5" alive.
  expect(bereinigeFilter({ verband: "KTV", itnBereich: "3-5", verein: null }, hits)).toEqual({
    itnBereich: "3-5",
  });
});

/**
 * By default a row of a player called Jo without a profile, who is therefore grouped by name.
 */
const ranking = (more: Partial<GltaRankingRow>): GltaRankingRow => ({
  ...{ pub: 1, category: 1, category_label: "Men's Singles", level: "a", points: 0, rank: 1, name: "Jo" },
  ...{ country: null, profile_guid: null, player_no: null, tournaments: null, name_gefaltet: null },
  ...more,
});

test("each player of the tour is found once, by their strongest ranking", () => {
  const doubles = { category: 2, category_label: "Men's Doubles" };
  const rows = eineZeileJeSpieler([
    ranking({ profile_guid: "g", points: 9000 }),
    ranking({}),
    ranking({ profile_guid: "g", points: 9000, ...doubles }),
    ranking({ points: 5, ...doubles }),
  ]);
  // Both rows of "g" have 9000 points, and a tie keeps the earlier one, category 1. Jo has 0 and
  // 5, so the doubles row stands for him.
  expect(rows.map(({ category, points }) => [category, points])).toEqual([
    [1, 9000],
    [2, 5],
  ]);
  // Without a profile the name serves as the key, while `guid` stays null.
  expect(rows.map(ausGltaZeile).map(({ key, guid }) => [key, guid])).toEqual([
    ["g", "g"],
    ["Jo", null],
  ]);
});

test.each([
  ["Wales", "🇬🇧 Wales"],
  [" TÜRKIYE ", "🇹🇷 TÜRKIYE"],
  ["Singapore", "🇸🇬 Singapore"],
  ["Atlantis", "Atlantis"],
  [" ", null],
])("the flag of %j", (country, shown) => {
  // The name keeps its own spelling, so Wales gets the British flag but is still called Wales.
  expect(landMitFlagge(country)).toBe(shown);
});
