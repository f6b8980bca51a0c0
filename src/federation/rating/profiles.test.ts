/*
 * Checks the doubles form on its own and then the profiles built from raw rows. The doubles cases
 * share one reference day and wins of ten days earlier, so each win weighs 0.5 ** (10 / 365),
 * about 0.981.
 */
import { expect, test } from "vitest";
import { aFormMatch } from "./form-match-builder";
import { doppelForm, type ProfileRow, profileAusZeilen } from "./profiles";

const DAY = "2024-06-20";
const doubles = (played_on: string, more = {}) =>
  aFormMatch(played_on, true, { single: false, partnerItn: 6, opponentPartnerItn: 6, ...more });
const wins = (count: number, more = {}) => Array.from({ length: count }, () => doubles("2024-06-10", more));

// Five wins at an expectation of 0.5 give a surplus of 2.453, divided by 4.906 + 5. With four the
// form is 0, but `n` still tells how many counted.
test("five doubles wins against equals make a form, four do not", () => {
  const form = doppelForm(wins(5), DAY);
  expect(form.dform).toBeCloseTo(0.248, 3);
  expect(form.nEff).toBeCloseTo(4.906, 3);
  expect(doppelForm(wins(4), DAY)).toMatchObject({ dform: 0, n: 4 });
});

test("wins against a better pair count more", () => {
  const form = doppelForm(wins(6, { itn: 6, partnerItn: 5, opponentItn: 5, opponentPartnerItn: 5 }), DAY);
  expect(form.dform).toBeCloseTo(0.369, 3);
});

// Four wins count already, so a match let through by mistake would show as `n` 5.
test.each([
  ["a match of today", doubles(DAY)],
  ["a match too long ago", doubles("2019-06-21")],
  ["a match that does not say it is doubles", doubles("2024-06-10", { single: null })],
  ["an unrated partner", doubles("2024-06-10", { partnerItn: null })],
])("%s does not count", (_name, match) => expect(doppelForm([...wins(4), match], DAY).n).toBe(4));

test("only players with matches get a profile", () => {
  const row = (player_id: string): ProfileRow => ({
    player_id,
    match_key: "1",
    played_on: "2024-06-10",
    won: true,
    result: "6:4 6:4",
    single: true,
    fed_rank: 6,
    opponent_rank: 6,
    opponent_name: null,
    discarded: null,
    partner_rank: null,
    opponent_partner_rank: null,
  });
  const years = new Map([
    ["NU1", 1990],
    ["NU3", 1980],
  ]);
  // NU3 has a birth year but no rows and must not appear. NU2 has one match, too few for a form,
  // and no known year, which becomes null.
  const profiles = profileAusZeilen([...Array(5).fill(row("NU1")), row("NU2")], DAY, years);
  expect([...profiles.keys()]).toEqual(["NU1", "NU2"]);
  expect(profiles.get("NU1")).toMatchObject({ birthyear: 1990, form: { anzeige: 24 } });
  expect(profiles.get("NU2")).toMatchObject({ birthyear: null, form: null });
});
