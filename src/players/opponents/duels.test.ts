/*
 * Pins down how match rows turn into duel records, streaks, short profiles and common opponents.
 * Rows come from one small builder, and each test varies just the columns that its rule depends
 * on. The functions take plain rows and return plain values, so no backend is needed and the tests
 * can run in any order.
 */
import { expect, test } from "vitest";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { alsCommonGround, gemeinsameGegner } from "./common-ground";
import { direkteDuelle, kurzProfil } from "./duels";

/**
 * The defaults describe a singles match in two sets without ratings or opponent. `more` is spread
 * last and so overrides them. With `won` null the result text is still the lost one, so a test of
 * undecided matches rests on `won` alone.
 */
const match = (played_on: string, won: boolean | null, more: Partial<OetvPlayerMatchRow> = {}) =>
  ({
    ...{ played_on, won, single: true, result: won ? "6:4 6:4" : "4:6 4:6" },
    ...{ fed_rank: null, opponent_rank: null, opponent_id: null, opponent_name: null },
    ...more,
  }) as OetvPlayerMatchRow;

test("duels are found by number, or by name where the match has none", () => {
  const against = (opponent_id: string | null, opponent_name: string) => ({ opponent_id, opponent_name });
  const history = [
    match("2026-05-01", true, against("NU1", "Eva Huber")),
    match("2026-05-03", false, against(null, "éva  huber")),
    match("2026-05-02", true, against("NU2", "Eva Huber")),
    match("2026-05-04", true, { ...against("NU1", "Eva Huber"), result: "w.o." }),
    match("2026-05-05", null, against("NU1", "Eva Huber")),
    match("2026-05-06", true, {
      single: false,
      ...against("NU3", "Ida"),
      opponent_partner_id: "NU1",
      opponent_partner_name: "E. Huber",
    }),
  ];
  // Two rows remain: NU1 on 05-01, and on 05-03 the one without a number, whose name matches
  // despite accent, case and double space. NU2 bears the same name, but its number rules it out.
  // The walkover, the undecided match and the doubles drop out earlier.
  const duels = direkteDuelle(history, "NU1", "Eva Huber");
  expect(duels).toMatchObject({ wins: 1, losses: 1 });
  expect(duels?.alle.map(({ played_on }) => played_on)).toEqual(["2026-05-03", "2026-05-01"]);
  // In doubles the partner counts as an opponent too: NU1 stands in `opponent_partner_id` here,
  // and the first opponent is somebody else.
  expect(direkteDuelle(history, "NU1", "Eva Huber", "doppel")).toMatchObject({ wins: 1, losses: 0 });
  expect(direkteDuelle(history, "NU9", "Nobody")).toBeNull();
});

// The last value is the expected streak, negative for losses. In the third case day 05 adds one
// loss, then day 04 holds a win as well and stops the count before its own loss is added: -1.
test.each([
  ["a day with both results ends it", ["05 W", "05 L", "04 W"], 0],
  ["whole days count", ["05 W", "05 W", "05 W", "04 L", "04 L"], 3],
  ["an earlier mixed day ends it", ["05 L", "04 L", "04 W", "03 L"], -1],
])("the streak: %s", (_rule, results, streak) => {
  const history = results.map((text) => match(`2026-05-${text.slice(0, 2)}`, text.endsWith("W")));
  expect(kurzProfil(history)?.serie).toBe(streak);
});

test("a short profile counts what was played in singles", () => {
  const profile = kurzProfil([
    match("2026-05-05", true, { result: "4:6 6:3 10:7", fed_rank: 5, opponent_rank: 4 }),
    match("2026-05-04", false, { result: "6:7(5) 6:4 6:7(3)", fed_rank: 5, opponent_rank: 6 }),
    match("2026-05-03", true, { result: "7:6(5) 6:4", fed_rank: 5, opponent_rank: 5 }),
    match("2026-05-02", false, { result: "w.o.", fed_rank: 5, opponent_rank: 6 }),
    match("2026-05-01", true, { single: false }),
  ]);
  // Three rows count, since the walkover and the doubles are left out. Rating gaps are opponent
  // minus own: 4 - 5 is a win against a stronger player, 6 - 5 a loss against a weaker one, and 5
  // - 5 belongs to neither. Two matches began with a lost set, one of them won. Both went to three
  // sets, but only 10:7 is a match tiebreak; 6:7(3) is an ordinary set.
  expect(profile).toEqual({
    letzte10: { wins: 2, losses: 1 },
    serie: 1,
    gegenStaerkere: { wins: 1, losses: 0 },
    gegenSchwaechere: { wins: 0, losses: 1 },
    comeback: { wins: 1, losses: 1 },
    ctb: { wins: 1, losses: 0 },
  });
  expect(kurzProfil([match("2026-05-02", true, { result: "w.o." })])).toBeNull();
});

test("common opponents of two players, the last met first and without the two", () => {
  const met = (day: string, won: boolean, opponent_id: string, more: Partial<OetvPlayerMatchRow> = {}) =>
    match(day, won, { opponent_id, opponent_name: `Player ${opponent_id}`, ...more });
  const pair = { single: false, opponent_partner_id: "4", opponent_partner_name: "Player 4" };
  const one = [met("2026-01-01", true, "3"), met("2026-02-01", true, "4"), met("2026-05-01", true, "2")];
  const other = [
    met("2026-03-01", false, "3"),
    met("2026-01-01", true, "4"),
    met("2026-05-01", false, "1"),
    met("2026-05-02", false, "2"),
  ];
  const shared = gemeinsameGegner(one, other, ["1", "2"]);
  // Player 3 was last met on 03-01 and player 4 on 02-01, so 3 leads although `one` alone met 4
  // later. Player 2 is in both lists and is missing only because the call excludes it.
  expect(shared.map(({ pid }) => pid)).toEqual(["3", "4"]);
  expect(alsCommonGround(shared)).toMatchObject({
    myTotal: { wins: 2, losses: 0 },
    theirTotal: { wins: 1, losses: 1 },
  });
  const doubles = [met("2026-04-01", true, "3", pair)];
  // Excluding player 3 does not discard the doubles row: its partner, player 4, still counts as a
  // common opponent.
  expect(gemeinsameGegner(doubles, doubles, ["3"], "doppel").map(({ pid }) => pid)).toEqual(["4"]);
});
