/*
 * Pins down the numbers that a chain of ratings yields: course, zones, yearly extremes, streaks,
 * tiebreaks and opponent strength. Small builders fill in only the fields a rule reads, so each
 * expected value can be traced by hand. The course tests feed the same rows twice, first to
 * karriereVerlauf and then, with its result, to verlaufsBild. Dates are passed in as fixed
 * strings, so no test depends on the current day.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import { aMyMatch } from "@/matches/history/my-match-builder";
import {
  championsTiebreaks,
  dauerInWorten,
  gegnerFaecher,
  jahresExtreme,
  karriereVerlauf,
  serien,
  verlaufsBild,
} from "./career-course";

/**
 * Without overrides a row starts and ends at the same ITN, so its delta is 0. Tests on how a day
 * chains must set itn_before and itn_delta themselves.
 */
const rated = (played_on: string, itn_after: number, more: Partial<OetvMatchRow> = {}) =>
  ({ played_on, itn_after, itn_before: itn_after, itn_delta: 0, result: "6:4 6:4", ...more }) as OetvMatchRow;

/**
 * Five rows count, which is exactly KETTE_MIN. The discarded 1.5 would be the best rating by far,
 * so it would show up at once in best, the zones and the extremes if it slipped in.
 */
const CAREER = [
  rated("2021-06-02", 5.234),
  rated("2021-06-02", 5.1),
  rated("2021-06-01", 5.4),
  rated("2019-09-01", 4.9),
  rated("2019-05-01", 6.2),
  rated("2019-04-01", 1.5, { discarded: true }),
];

test("a career goes from its first rating over the end of each year", () => {
  const course = karriereVerlauf(CAREER, "2021-07-02");
  // The last rating, 5.1, lies in zone 5, so the next goal is zone 4, 0.1 away, and the 4.9 of
  // 2019 makes it a return. Zone 4 lasts from 2019-09-01 to 2021-06-01, 639 days, and zone 5 from
  // there to the given today, 31 days. 2020 has no rating, yet counts among the three years.
  expect(course).toMatchObject({
    best: { itn: 4.9, datum: "2019-09-01" },
    aktuell: 5.1,
    aktiveJahre: 3,
    meilenstein: { zone: 4, abstand: 0.1, zurueck: true },
    zonen: [
      { zone: 6, tage: 123 },
      { zone: 5, tage: 31 },
      { zone: 4, tage: 639 },
    ],
  });
  expect(course?.punkte.map(({ itn }) => itn)).toEqual([6.2, 4.9, 5.1]);
  expect(course && verlaufsBild(CAREER, course).art).toBe("zonen");
  // Without its first row the career has four ratings, one fewer than KETTE_MIN.
  expect(karriereVerlauf(CAREER.slice(1), "2021-07-02")).toBeNull();
  expect(jahresExtreme(CAREER)).toMatchObject([
    { jahr: 2021, beste: { itn: 5.1 }, schlechteste: { itn: 5.4 }, staende: 3 },
    { jahr: 2019, beste: { itn: 4.9 }, schlechteste: { itn: 6.2 }, staende: 2 },
  ]);
});

test("a day ends with its last match, and counts once the federation has combined it", () => {
  const after = (played_on: string, before: number, delta: number) =>
    rated(played_on, before + delta, { itn_before: before, itn_delta: delta });
  // The order within the day follows from the values: 5.5 leads to 5, and 5 leads to 4.5, so the
  // day ends at 4.5.
  const chained = [after("2021-07-01", 5, -0.5), after("2021-07-01", 5.5, -0.5)];
  // Both matches still start from 4.5, so neither builds on the other. Their 4.0 and 4.7 must stay
  // out, or best and aktuell would differ from 4.5.
  const frozen = [after("2021-07-02", 4.5, -0.5), after("2021-07-02", 4.5, 0.2)];
  expect(karriereVerlauf([...frozen, ...chained, ...CAREER], "2021-07-02")).toMatchObject({
    aktuell: 4.5,
    best: { itn: 4.5 },
  });
});

test("a career of one year shows its matches, as far as there are enough", () => {
  const year = [5.5, 5.4, 5.3, 5.2, 1.9].map((itn, i) => rated(`2025-0${i + 3}-01`, itn));
  const course = karriereVerlauf(year, "2025-09-01");
  expect(course?.aktiveJahre).toBe(1);
  // Nothing is better than zone 1.
  expect(course?.meilenstein).toBeNull();
  expect(course && verlaufsBild(year, course)).toMatchObject({
    art: "fein",
    fein: { best: { itn: 1.9 }, schlechteste: { itn: 5.5 }, vonMonat: "2025-03-01", bisMonat: "2025-07-01" },
  });
  // Three ratings are fewer than FEIN_MIN. The course of all five can be reused, as verlaufsBild
  // reads only aktiveJahre from it.
  expect(course && verlaufsBild(year.slice(2), course).art).toBe("keins");
});

// With 30.44 days a month, 3 days round to 0 and are lifted to 1. 700 days give 23 months, while
// 716 give 23.5, which rounds to 24 and switches to years. 900 days are 29.6 months, or five half
// years.
test.each([
  [3, "1 Monat", "1 month"],
  [700, "23 Monate", "23 months"],
  [716, "2 Jahre", "2 years"],
  [900, "2½ Jahre", "2½ years"],
])("%d days in words", (days, german, english) => {
  expect([dauerInWorten(days), dauerInWorten(days, "en")]).toEqual([german, english]);
});

const match = (playedOn: string, won: boolean | null, more: Partial<MyMatch> = {}) =>
  aMyMatch({ playedOn, won, ...more });

test("a day with a win and a loss ends both streaks", () => {
  const start = [match("2025-05-01", true), match("2025-05-01", true), match("2025-05-02", false)];
  // Either of these losses would turn the first of May into a mixed day and wipe out the streak of
  // two wins, if doubles or walkovers counted.
  const others = [
    match("2025-05-01", false, { single: false }),
    match("2025-05-01", false, { walkover: true }),
  ];
  // The latest match comes first in the input, so this also needs the days to be sorted before
  // runs are built.
  expect(serien([match("2025-05-03", true), ...others, ...start])).toEqual({
    laengsteSiege: 2,
    laengsteNiederlagen: 1,
    aktuell: 1,
    partien: { siege: start.slice(0, 2), niederlagen: start.slice(2) },
  });
  expect(serien([...start, match("2025-05-03", false)]).aktuell).toBe(-2);
  // A mixed day leaves an empty run, so the current streak is 0 and not a loss of length one.
  expect(serien([...start, match("2025-05-04", true), match("2025-05-04", false)]).aktuell).toBe(0);
});

test("a champions tiebreak is a third set to ten that was played to its end", () => {
  // Only the first and third results have a third set that reaches ten. 7:5 is an ordinary set,
  // and the last result has no third set.
  const results = ["6:4 3:6 10:8", "6:4 3:6 7:5", "6:4 3:6 9:11", "6:4 6:3"];
  // Each match is marked as won, yet 9:11 must count as lost: the tally goes by the score of the
  // set, not by the match.
  const played = results.map((result) => match("2025-05-01", true, { result, single: false }));
  const given = match("2025-05-01", true, { result: "6:4 3:6 10:2", retired: true });
  expect(championsTiebreaks([...played, given])).toEqual({ gewonnen: 1, verloren: 1 });
});

test("half an ITN makes an opponent stronger or weaker", () => {
  const against = (opponent_itn: number, has_won: boolean, more: Partial<OetvMatchRow> = {}) =>
    rated("2025-05-01", 5.4, { opponent_itn, has_won, ...more });
  // Measured from 5.4, the gaps are -0.5, 0.49 and 0.5, so a gap of exactly half an ITN already
  // leaves the middle group. The last three rows would add wins to the stronger group if they were
  // not dropped.
  const rows = [
    against(4.9, true),
    against(5.89, false),
    against(5.9, false),
    against(4, true, { result: "W.O." }),
    against(4, true, { single: false }),
    against(4, true, { discarded: true }),
  ];
  expect(gegnerFaecher(rows)).toEqual({
    staerker: { wins: 1, losses: 0 },
    gleich: { wins: 0, losses: 1 },
    schwaecher: { wins: 0, losses: 1 },
  });
});
