/*
 * Checks whether a player may enter a competition, with a fixed clock and small builders for both
 * sides. Each row of the table changes a few facts against defaults that fit, so that one rule
 * decides the result.
 */
import { expect, test } from "vitest";
import { bewerbPasst, competitionFitsItn } from "./eligibility";

const now = new Date(2025, 4, 10, 12);
const open = { registration_end: "2025-06-01T18:00:00Z" };
const closed = { registration_end: "2025-05-10T06:00:00Z" };

/**
 * Without a deadline of its own the competition falls back on the tournament's, which is `open`
 * below.
 */
const bewerb = (name: string, more = {}) => ({
  name,
  age_category: "other",
  fed_rank_from: 6.5,
  fed_rank_to: 4,
  registration_end: null,
  ...more,
});
/**
 * The default ITN of 5 lies inside the default band of 4 to 6.5, so the rows on sex and age do not
 * fail on the band.
 */
const player = (sex: string | null, born: string | null, itn: number | null = 5) => ({
  itn,
  sex,
  birthDate: born,
});
const seniors = { age_category: "seniors" };
const juniors = { age_category: "juniors" };

// Ages are 2025 minus the year of birth: 1991 gives 34 and misses 35, 1990 gives 35; for U12, 2013
// gives 12 and 2012 gives 13.
test.each([
  ["a band whose bounds come the wrong way round", bewerb("Einzel"), player(null, null, 6.5), true],
  ["outside the band", bewerb("Einzel"), player(null, null, 6.6), false],
  ["without an ITN", bewerb("Einzel"), player(null, null, null), false],
  ["half a band", bewerb("Einzel", { fed_rank_to: null }), player(null, null), false],
  ["women in a men's competition", bewerb("Herren Einzel"), player("Weiblich", null), false],
  ["women in a mixed one", bewerb("Mixed Doppel"), player(" Weiblich ", null), true],
  ["a year too young for the seniors", bewerb("Damen 35", seniors), player("female", "1991-01-01"), false],
  ["old enough by the year of birth", bewerb("Damen 35", seniors), player("female", "1990-12-31"), true],
  ["25 is no senior age", bewerb("Herren 25", seniors), player("male", "2005-01-01"), true],
  ["a junior in the last year", bewerb("Burschen U12", juniors), player("male", "2013-01-01"), true],
  ["a junior who is too old", bewerb("Burschen U 12", juniors), player("male", "2012-12-31"), false],
  ["an unreadable day of birth", bewerb("Burschen U12", juniors), player("male", "?"), true],
  ["the competition's own deadline", bewerb("Einzel", closed), player(null, null), false],
])("%s", (_, competition, facts, expected) => {
  expect(bewerbPasst(competition, open, facts, now)).toBe(expected);
});

// `bewerbPasst` refuses such a half band, while the band check alone lets it pass.
test("an unknown bound alone keeps nobody out", () => {
  expect(competitionFitsItn({ fed_rank_from: 4, fed_rank_to: null }, 9)).toBe(true);
});
