/*
 * Checks the career figures on small scripted careers, mostly through the complete computation and
 * for streaks directly. Helpers build matches with harmless defaults, and letter scripts turn into
 * one match per day, so that each test states just what matters to it.
 */
import { expect, test } from "vitest";
import { streaks } from "./balance";
import { parseSets } from "./tour-match";
import { computeTourStats } from "./tour-stats";
import type { TourMatch } from "./types";

/**
 * Set figures are derived from `result`, and the given fields are spread last so that they
 * override everything, even those figures.
 */
const match = (fields: Partial<TourMatch> = {}): TourMatch => ({
  source: "oetv",
  eventKey: "Open",
  eventName: "Open",
  date: "2025-05-03",
  single: true,
  won: true,
  ...parseSets(fields.result),
  opponents: ["Eva"],
  partner: null,
  opponentItn: null,
  itnBefore: null,
  itnDelta: null,
  itnAfter: null,
  discarded: null,
  country: null,
  city: null,
  walkover: false,
  matchKey: null,
  ...fields,
});

/** "W" and "L" are counted results, "w" and "l" walkovers, "?" is unknown. */
const results = (script: string, fields: Partial<TourMatch> = {}) =>
  [...script].map((letter, i) =>
    match({
      date: `2025-05-${String(i + 1).padStart(2, "0")}`,
      won: letter === "?" ? null : letter.toUpperCase() === "W",
      walkover: letter === "w" || letter === "l",
      ...fields,
    }),
  );

const stats = (matches: TourMatch[], titles: string[] = [], itn: number | null = null) =>
  computeTourStats(matches, new Set(titles), itn);

// Walkovers and unknown results are passed over without ending a run: "WlW?W" is three wins in a
// row.
test.each([
  ["WWLWWW", 3, 3],
  ["WLL", 1, -2],
  ["WlW?W", 3, 3],
  ["w?", 0, 0],
])("after %s the best streak is %i and the current one %i", (script, best, current) =>
  expect(streaks(results(script))).toEqual({ best, current }),
);

test("a day on which the order of the matches is unknown ends every streak that it may have broken", () => {
  const day = (date: string, script: string) => results(script, { date });
  // ÖTV rows do not tell the order within a day, so the mixed second day breaks the run: 2 before
  // it, 1 after it. As GLTA matches the same days keep their order, W W L W W W, and end on 3.
  const days = [...day("2025-05-01", "WW"), ...day("2025-05-02", "LWW"), ...day("2025-05-03", "W")];
  expect(streaks(days)).toEqual({ best: 2, current: 1 });
  expect(streaks(days.map((one) => ({ ...one, source: "glta" as const })))).toEqual({ best: 3, current: 3 });
});

test("a tournament is one of its year, and flawless from two wins on", () => {
  const { events, flawless, titles, matchesPerEvent } = stats(
    [
      ...results("WWl", { source: "glta", eventKey: "g", city: "Graz" }),
      ...results("W"),
      match({ date: "2024-05-01", won: false }),
    ],
    ["g"],
  );
  // The same key in two years makes two events. The lost walkover does not count, so "g" stays at
  // 2:0 and is flawless, while the single win at "Open" is not enough.
  expect(events.map(({ key, wins, losses }) => [key, wins, losses])).toEqual([
    ["2025:g", 2, 0],
    ["2025:Open", 1, 0],
    ["2024:Open", 0, 1],
  ]);
  // Four counted matches over three events are 1.33, rounded to 1.3.
  expect({ flawless, titles, matchesPerEvent }).toEqual({ flawless: 1, titles: 1, matchesPerEvent: 1.3 });
});

test("the nemesis has won more often than lost, and more often than others", () => {
  const { nemesis, opponents, repeatOpponents } = stats([
    ...results("WL", { opponents: ["Eva"] }),
    ...results("LWL", { opponents: ["Ida"] }),
    ...results("Ll", { opponents: ["Mia"] }),
    ...results("LLLL", { opponents: ["Lea", "Zoë"], single: false }),
  ]);
  // Ida leads 2:1, whereas Eva is level at 1:1 and Mia has just one counted win, her other being a
  // walkover. Lea and Zoë were met in doubles and are left out.
  expect(nemesis).toEqual({ name: "Ida", wins: 1, losses: 2, letzte: [false, true, false] });
  expect(opponents).toBe(3);
  expect(repeatOpponents.map(({ name }) => name)).toEqual(["Ida", "Eva"]);
});

test("singles are told by their first and their last set", () => {
  const { firstSet, deciders, sets } = stats([
    match({ result: "6:4 3:6 10:8" }),
    match({ result: "4:6 6:3 3:6", won: false }),
    match({ result: "6:4 6:3" }),
    match({ result: "4:6 6:3 6:0", discarded: true }),
    match({ result: "4:6 6:3 6:0", single: false }),
  ]);
  expect(firstSet.wonFirst).toMatchObject({ wins: 2, losses: 0 });
  expect(firstSet.lostFirst).toMatchObject({ wins: 0, losses: 1 });
  // The first match was won in the last set and the second lost in it; the straight win has no
  // decider.
  expect(deciders).toMatchObject({ matches: 2, rate: 0.5 });
  // Set totals include the doubles but not the discarded match: 2+1+2+2 won, 1+2+0+1 lost.
  expect(sets).toEqual({ won: 7, lost: 4 });
});

test("ITN figures are the ÖTV's, and absent without its matches", () => {
  const rated = stats(
    [
      match({ opponentItn: 4.2, itnBefore: 4.1, itnDelta: -0.05 }),
      match({ opponentItn: 4.5, itnBefore: 4.6 }),
      match({ opponentItn: 3.9, itnDelta: -0.1, single: false }),
      match({ opponentItn: 3.1, itnDelta: 0.02, won: false }),
      match({ opponentItn: 3, walkover: true }),
      match({ itnDelta: 0.2, won: false, discarded: true }),
    ],
    [],
    4,
  );
  // The net is -0.05 - 0.1 + 0.02, as the discarded 0.2 is left out. The average takes in losses
  // and the walkover: 18.7 / 5. Two wins were against stronger players: 4.5 against an own 4.6,
  // and 3.9 against today's 4, which stands in for the missing rating.
  expect(rated).toMatchObject({ itnNet: -0.13, avgOpponentItn: 3.74, winsVsStronger: 2 });
  expect([rated.bestWinSingles?.opponentItn, rated.bestWinDoubles?.opponentItn]).toEqual([4.2, 3.9]);
  const unrated = stats([match({ source: "glta" })]);
  expect(unrated).toMatchObject({ itnNet: null, avgOpponentItn: null, winsVsStronger: 0, formAktuell: null });
});

test("the form is told in ITN from the first official one on, and counts the last match", () => {
  // Seven matches give three points of form, but the first official ITN comes with the sixth, so
  // just two points can be told in ITN.
  const played = results("WWWWWWW", { result: "6:1 6:1", itnBefore: 5, opponentItn: 5 });
  const { form, formAlsWertung, formAktuell } = stats(
    played.map((one, i) => ({ ...one, itnAfter: i < 5 ? null : 4.9 })),
  );
  expect(form).toHaveLength(3);
  expect(formAlsWertung.map(({ date, amtlich }) => [date, amtlich])).toEqual([
    ["2025-05-06", 4.9],
    ["2025-05-07", 4.9],
  ]);
  expect(formAlsWertung[0]!.wie).toBeLessThan(4.9);
  expect(formAktuell?.n).toBe(7);
});
