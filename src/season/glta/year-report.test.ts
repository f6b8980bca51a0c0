/*
 * Checks the list of years and the yearly report on small hand-made tours. The builders supply a
 * complete match or title, and each case overrides just the fields it is about. One large case
 * mixes counted and excluded matches, so a broken filter shows up in several sums at once.
 */
import { expect, test } from "vitest";
import { onTour, title } from "../tournaments/test-tour";
import { gltaJahre, gltaJahresbericht } from "./year-report";

const lost = { won: false, setsWon: 0, setsLost: 2, gamesWon: 6, gamesLost: 12 };
const pair = { single: false, partner: "Ana Kos" };
const graz = { eventKey: "graz", date: "2025-07-10", city: "Graz" };

test("the years come from matches on the tour and from titles, which end in their year", () => {
  // The match from another source and the one without a date add no year. The title over New Year
  // counts for 2023, the one without an end falls back to its start in 2021, and the one without
  // dates gives nothing.
  const tour = [onTour(), onTour({ source: "oetv", date: "2019-01-01" }), onTour({ date: "" })];
  const overNewYear = title({ dateFrom: "2022-12-30", dateTo: "2023-01-02" });
  const withoutEnd = title({ dateFrom: "2021-06-01", dateTo: null });
  expect(gltaJahre(tour, [overNewYear, withoutEnd, title({ dateFrom: null, dateTo: null })])).toEqual([
    2025, 2023, 2021,
  ]);
});

test("a year adds up what was played, and tells where and with whom", () => {
  // The first six matches count, the last five each fail one condition. Four wins and two losses
  // make 8 to 4 sets and 4 × 12 + 2 × 6 = 60 games won; six matches in two tournaments give a
  // depth of 3. A match whose single is null counts as singles.
  const report = gltaJahresbericht(
    [
      onTour(),
      onTour({ single: null }),
      onTour({ ...graz, ...lost }),
      onTour({ ...graz, ...pair }),
      onTour({ ...graz, ...pair, partner: "ANA KOS", ...lost }),
      onTour({ ...graz, ...pair, partner: "Mia Rot" }),
      onTour({ walkover: true }),
      onTour({ won: null }),
      onTour({ discarded: true }),
      onTour({ source: "oetv" }),
      onTour({ date: "2024-05-03" }),
    ],
    [title(), title({ doubles: true, dateTo: "2025-07-12" }), title({ dateTo: "2024-05-06" })],
    2025,
  );
  expect(report).toMatchObject({
    einzel: { wins: 2, losses: 1 },
    doppel: { wins: 2, losses: 1 },
    saetze: { gewonnen: 8, verloren: 4 },
    spiele: { gewonnen: 60, verloren: 48 },
    turniere: 2,
    makellos: 1,
    titelEinzel: 1,
    titelDoppel: 1,
    laender: [{ name: "Austria", turniere: 2 }],
    staedte: [
      { name: "Graz", turniere: 1 },
      { name: "Vienna", turniere: 1 },
    ],
    partner: [
      { name: "Ana Kos", wins: 1, losses: 1 },
      { name: "Mia Rot", wins: 1, losses: 0 },
    ],
    tiefe: 3,
  });
  expect(report.titel.map(({ dateTo }) => dateTo)).toEqual(["2025-07-12", "2025-05-06"]);
  expect(report.monate).toHaveLength(12);
  // July is index 6 and holds the four Graz matches, two of them lost.
  expect(report.monate[6]).toEqual({ monat: "2025-07", siege: 2, niederlagen: 2 });
});

test("a year with a title but no match has no depth", () => {
  const report = gltaJahresbericht([], [title()], 2025);
  expect(report).toMatchObject({ turniere: 0, tiefe: null, titelEinzel: 1, laender: [] });
});
