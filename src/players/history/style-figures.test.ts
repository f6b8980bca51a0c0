/*
 * Pins down how rows turn into averages, filters, trend and radar axes. The rows are built with
 * round numbers, 100 points and 10 first serves each, so that the expected figures can be worked
 * out by hand. Lists are written oldest first, as the tested functions expect.
 */
import { expect, test } from "vitest";
import { emptyPlayerStats } from "@/engine/stats";
import { translate } from "@/i18n/translate";
import { aMatch } from "@/store/match-builder";
import type { OwnSinglesRow } from "./own-singles";
import { filteredRows, metricValue, styleAxes, styleFigures, trendRows } from "./style-figures";

/** A match in which the player took so many of 100 points, and so many of 10 first serves were in. */
const played = (share: number, firstServeIn = 5, fields: Partial<OwnSinglesRow> = {}): OwnSinglesRow => ({
  match: aMatch(),
  opponent: "Berta",
  won: share > 50,
  stats: { ...emptyPlayerStats(), pointsPlayed: 100, pointsWon: share, firstServeIn, firstServeTotal: 10 },
  share,
  totalPoints: 100,
  ueRate: 10,
  winnerRate: 20,
  serve1: 10 * firstServeIn,
  bpRate: null,
  tbWon: 1,
  tbPlayed: 2,
  ...fields,
});

/** A result that was typed in. */
const typed = played(0, 0, { stats: emptyPlayerStats(), totalPoints: 0, serve1: null });

/**
 * Repeats the same object, which is enough because the results are compared by value.
 */
const times = (n: number, row: OwnSinglesRow) => Array.from({ length: n }, () => row);

test("averages leave out the matches without points, the record doesn't", () => {
  // The typed result counts as a loss, hence 1 win of 3 and 33 per cent. The share comes from 101
  // of 200 points, 50.5 rounded to 51.
  expect(styleFigures([played(60), played(41), typed])).toMatchObject({
    wins: 1,
    losses: 2,
    winRate: 33,
    tiebreaks: { won: 3, played: 6 },
    averages: { share: 51, ue: 10, winners: 20 },
  });
  expect(metricValue(typed, "share")).toBeNull();
  expect(styleFigures([])).toMatchObject({ stats: null, winRate: 0, averages: { share: null } });
});

test("the filters and the trend keep the newest matches", () => {
  const rated = played(50, 5, { match: aMatch({ match_kind: "itn" }) });
  const rows = [rated, ...times(49, typed), played(70)];
  expect(filteredRows(rows, "itn")).toEqual([rated]);
  expect(filteredRows(rows, "last10")).toEqual(rows.slice(41));
  expect(filteredRows(rows.slice(0, 7), "last10")).toHaveLength(7);
  expect(trendRows(rows)).toEqual(rows.slice(11));
});

test("from six matches on the newest five stand against all", () => {
  const firstServe = (rows: OwnSinglesRow[]) => {
    const [axis] = styleAxes(rows, (key) => translate("en", key));
    return [axis?.label, axis?.a, axis?.b];
  };
  const [weak, good] = [played(50, 2), played(50, 8)];
  // With five rows both sides hold 34 of 50 serves. With six, the newest five have 40 of 50 and
  // all together 42 of 60, so the scores part.
  expect(firstServe([weak, ...times(4, good)])).toEqual(["1st serve", 76, 76]);
  expect(firstServe([weak, ...times(5, good)])).toEqual(["1st serve", 100, 80]);
});
