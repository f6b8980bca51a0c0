/*
 * These tests pin down which moments and awards a season earns by building small seasons from the
 * test-season helpers and checking the outcome at the edges of the thresholds. Moments and awards
 * are derived from the same rows that the helpers return, so expectations can point at a row by
 * its index. An ITN is better the lower it is: in rated the player's own comes first, the
 * opponent's second.
 */
import { expect, test } from "vitest";
import { auszeichnungenRoh, durchmarsch, entscheidungen, tiebreaks } from "./awards";
import { achsenVon } from "./axes";
import { momenteVon } from "./moments";
import { chronikVon } from "./report";
import { daily, lost, played, rated, times, walkover } from "./test-season";
import type { SeasonRow } from "./types";

const moments = (rows: SeasonRow[]) => momenteVon(rows, chronikVon(rows));
/**
 * The axes must come from the same rows, because the awards take their match, opponent and month
 * counts from them and the rest from the rows.
 */
const awards = (rows: SeasonRow[]) => auszeichnungenRoh(rows, achsenVon(rows));
const award = (rows: SeasonRow[], key: string) => awards(rows).find((earned) => earned.key === key);

test("the best win is over the best rated single opponent", () => {
  const pair = { gegner: ["Ida Egger", "Eva Moser"] };
  // The pair has the best rating, 4, but is passed over for the single opponent at 4.5. Alone in
  // the season, as in the second check, it does become the best win.
  const rows = daily("2025-05-01", [rated(5, 4.8), { ...rated(5, 4), ...pair }, rated(5, 4.5)]);
  expect(moments(rows).besterSieg?.partie).toBe(rows[2]);
  expect(moments(rows.slice(1, 2)).besterSieg?.partie).toBe(rows[1]);
});

test("the win that the ratings backed least is told when it is another one", () => {
  const best = rated(4, 3.9);
  const upset = rated(6, 5);
  const rows = daily("2025-05-01", [best, upset]);
  expect(moments(rows).wertvollsterSieg?.partie).toBe(rows[1]);
  // Here the best win and the least backed one are the same match, so the second is left out.
  expect(moments(rows.slice(1)).wertvollsterSieg).toBeNull();
  expect(moments(daily("2025-05-01", [best, rated(6, 6.1)])).wertvollsterSieg).toBeNull();
});

test("a comeback is a win after a lost first set, also one that was lost in a tiebreak", () => {
  const turned = { ergebnis: "6:7(3) 6:4 10:8" };
  // The rated comeback is preferred although its chance, about 0.60, is above the 0.5 that an
  // unrated one is given. The lone 4:6 was never turned.
  const rows = daily("2025-05-01", [{ ...turned, ...rated(5, 5.2) }, turned, { ergebnis: "4:6" }]);
  expect(moments(rows).comeback?.partie).toBe(rows[0]);
  expect(moments(rows.slice(1)).comeback).toEqual({ partie: rows[1], diff: 0, erwartung: 0.5 });
  expect(moments(rows.slice(2)).comeback).toBeNull();
});

test("wins over better rated opponents earn one award, the best of three", () => {
  const earned = (...gaps: number[]) =>
    awards(
      daily(
        "2025-05-01",
        gaps.map((gap) => rated(5, 5 - gap)),
      ),
    ).filter(({ key }) => ["ueberraschung", "riesentoeter", "bezwinger"].includes(key));
  expect(earned(0.2, 0.3, 0.4)).toEqual([{ key: "bezwinger", werte: { n: 3 } }]);
  // The win over a weaker opponent doesn't count, which leaves one and the wording without a
  // number.
  expect(earned(0.2, -1)).toEqual([{ key: "bezwinger", werte: {}, variante: "1" }]);
  expect(earned(0.2, 0.6)).toEqual([{ key: "riesentoeter", werte: { diff: "0,60", gegner: "Ida Egger" } }]);
  // A gap of 0.9 gives sigmoid(2.02 × −0.9), about 0.14. The gap of 0.6 above still leaves about
  // 0.23, over the limit of 0.2.
  expect(earned(0.2, 0.9)).toEqual([{ key: "ueberraschung", werte: { pct: 14, gegner: "Ida Egger" } }]);
  expect(earned(-0.1)).toEqual([]);
});

test("a tournament without a loss counts when it lasted two weeks at most", () => {
  const cup = (lastDay: string, more: Partial<SeasonRow> = {}) =>
    [...daily("2025-05-01", times(3, {})), played(lastDay)].map((row) => ({ ...row, ...more }));
  expect(durchmarsch(cup("2025-05-15"))).toMatchObject({ bewerb: "Sommercup", siege: 4, spanne: 14 });
  // One day more makes the span 15.
  expect(durchmarsch(cup("2025-05-16"))).toBeNull();
  expect(durchmarsch(cup("2025-05-15", { bewerb: "Landesliga Herren" }))).toBeNull();
  expect(durchmarsch([...cup("2025-05-15"), played("2025-05-03", lost)])).toBeNull();
});

test("deciders and tiebreak sets are counted from the results", () => {
  // The first match has a 7:6 and a 6:7, and its 10:8 is no tiebreak set but makes it a decider.
  // The walkover adds nothing to either count.
  const rows = [played("2025-05-01", { ergebnis: "7:6(4) 6:7 10:8" }), played("2025-05-02", walkover)];
  expect([entscheidungen(rows), tiebreaks(rows)]).toEqual([
    { gesamt: 1, geholt: 1 },
    { gesamt: 2, gewonnen: 1 },
  ]);
  const deciders = (won: number, lostOnes: number) =>
    daily("2025-05-01", [
      ...times(won, { ergebnis: "4:6 6:4 6:4" }),
      ...times(lostOnes, { gewonnen: false, ergebnis: "6:4 4:6 4:6" }),
    ]);
  // Five deciders are enough, but 3 won against 2 lost is a lead of 1, and 2 are needed.
  expect(award(deciders(3, 2), "entscheidungen")).toBeUndefined();
  expect(award(deciders(4, 1), "entscheidungen")?.werte).toEqual({ geholt: 4, n: 5 });
  const close = (won: number, lostOnes: number) =>
    daily("2025-05-01", [...times(won, { ergebnis: "7:6" }), ...times(lostOnes, { ergebnis: "6:7" })]);
  // 4:0 is one set short of five. 13 of 20 is exactly the required 65 %, 12 of 20 falls below it.
  expect(
    [close(4, 0), close(4, 1), close(13, 7), close(12, 8)].map((rows) => !!award(rows, "tiebreaks")),
  ).toEqual([false, true, true, false]);
});

test("the rarest award comes first, equal ones in the order in which they were decided", () => {
  const rows = daily("2025-05-01", times(25, {})).map((row, i) => ({
    ...row,
    bewerb: i < 3 ? "Linz Open" : "Landesliga Herren",
    gegner: [`Gegner ${i}`],
  }));
  // The two keys with a rarity of 25 keep the order in which they were collected, although the
  // tournament award could as well stand first.
  expect(awards(rows).map(({ key }) => key)).toEqual([
    "vielspieler",
    "durchmarsch",
    "mannschaft",
    "serie",
    "weitesFeld",
  ]);
});

test("walkovers and discarded results count for having played much", () => {
  const season = (matches: number) =>
    daily("2025-05-01", [...times(matches, {}), walkover, { ...lost, gestrichen: true }]);
  // 22 matches and the two extra rows make 24, one short.
  expect(award(season(22), "vielspieler")).toBeUndefined();
  expect(award(season(23), "vielspieler")?.werte).toEqual({ n: 25 });
});
