/*
 * Checks the duel sentences and the grouping of singles into events, both as pure functions on
 * hand-made rows.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow, OetvPlayerMatchRow } from "@/federation/types";
import type { Translate } from "@/i18n/translate";
import { duelSentences } from "./duel-sentences";
import { leaguesFrom } from "./leagues";

/**
 * Joins the key and the parameter values in the order they were passed, so the expectations also
 * pin that order, as in wins, losses.
 */
const t = ((key: string, params: object) => `${key} ${Object.values(params).join(" ")}`) as Translate;
/**
 * The first rating falls in September, the second in August and so on, which makes the code under
 * test sort before it compares.
 */
const duels = (wins: number, losses: number, ...itns: (number | null)[]) => ({
  ...{ matches: wins + losses, wins, losses },
  // Newest first.
  list: itns.map((opponent_itn, i) => ({ opponent_itn, played_on: `2026-0${9 - i}-01` }) as OetvMatchRow),
});

// With 6.2, null, 6.4 and 6.5 the null is skipped, leaving three ratings from 6.5 to 6.2. A move
// of 0.0004 stays below the threshold.
test.each([
  [duels(2, 1), ["opp.rivaleVorn 2 1"]],
  [duels(2, 2), ["opp.rivaleGleich 2 2"]],
  [duels(1, 2), ["opp.rivaleHinten 1 2"]],
  [duels(3, 1), []],
  [duels(1, 1), []],
  [duels(3, 0, 6.2, null, 6.4, 6.5), ["opp.trendBetter 6,500 6,200 3"]],
  [duels(0, 2, 6.5, 6.2), ["opp.trendWorse 6,200 6,500 2"]],
  [duels(0, 2, 6.5, 6.5004), []],
])("duels %# come down to %j", (record, sentences) => {
  expect(duelSentences(record, t)).toEqual(sentences);
});

test("events by year, without walkovers and doubles", () => {
  // A singles match won in two sets unless the case overrides it.
  const row = (event: string | null, played_on: string | null, more: Partial<OetvPlayerMatchRow> = {}) =>
    ({ event, played_on, won: true, single: true, result: "6:1 6:1", ...more }) as OetvPlayerMatchRow;
  const leagues = leaguesFrom([
    row("Cup", "2026-05-02", { won: false }),
    row("Cup", "2026-05-01"),
    row("Liga", "2026-04-01"),
    row("Cup", "2025-05-01"),
    row(null, null),
    row("Cup", "2026-05-03", { result: "w.o." }),
    row("Cup", "2026-05-03", { single: false }),
  ]);
  expect(leagues.map(({ name, jahr, wins, losses, datum }) => [name, jahr, wins, losses, datum])).toEqual([
    ["Cup", "2026", 1, 1, "2026-05-02"],
    ["Liga", "2026", 1, 0, "2026-04-01"],
    ["Cup", "2025", 1, 0, "2025-05-01"],
    ["—", null, 1, 0, null],
  ]);
});
