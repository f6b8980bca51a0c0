/*
 * Runs the rows, axes, grade and report modules on small made-up seasons and pins the numbers that
 * come out. Most tests build rows with the helpers of test-season, override the fields that matter
 * and pass the rows straight to the function under test. The grade tests skip the rows and start
 * from bare scores or match counts. The tests share no changing state, so they can run in any
 * order.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { achsenVon, darfNebeneinander, erwartung } from "./axes";
import { NOTEN, noteAus, notendeckkraft, notenfarbe, skalenfenster } from "./grade";
import { besterMonat, chronikVon, laengsteSiegserie, saisonbericht, saisonvergleich } from "./report";
import { ausOetvZeile, disziplinenImJahr, jahresliste, saisonJahre, saisonPartien, startJahr } from "./rows";
import { daily, lost, played, rated, times, walkover } from "./test-season";
import type { SeasonAxes, SeasonMonth } from "./types";

/**
 * Makes 2025 the running season and cuts the year before it at 15 June.
 */
const TODAY = "2025-06-15";

test("a season row takes what the federation wrote", () => {
  const row = {
    played_on: "2025-05-01",
    tournament: "  ",
    result: "6:4 6:2",
    has_won: true,
    single: false,
    opponent_name: " Ida Egger ",
    opponent_double_partner: "",
    itn_before: 5,
    itn_after: null,
    itn_delta: -0.1,
  } as OetvMatchRow;
  // The blank tournament becomes null and the empty partner leaves no second opponent. With no
  // itn_after, the new rating is reckoned as 5 + (-0.1) = 4.9.
  expect(ausOetvZeile(row)).toMatchObject({
    bewerb: null,
    gegner: ["Ida Egger"],
    einzel: false,
    itnNach: 4.9,
  });
  // Both ways to a new rating are now closed: itn_after is null, and a delta without a start gives
  // nothing.
  expect(ausOetvZeile({ ...row, itn_before: null }).itnNach).toBeNull();
});

test("a season holds the matches of one year and one discipline, oldest first", () => {
  // Both signs of a correction are needed, no opponent and a blank result. The 2023 row below
  // lacks only the opponent and stays a match.
  const correction = { gegner: [], ergebnis: " " };
  const rows = [
    played("2025-05-02"),
    played("2025-05-01", { einzel: null }),
    played("2025-04-01", { einzel: false }),
    played("2022-01-01", correction),
    played("2025-01-01", correction),
    played("2023-12-31", { gegner: [] }),
  ];
  // Only an explicit false is doubles, so the row with einzel null counts as singles. The result
  // is sorted by date, although the rows came the other way round.
  expect(saisonPartien(rows, 2025, null).map(({ datum }) => datum)).toEqual(["2025-05-01", "2025-05-02"]);
  // The last day is included.
  expect(saisonPartien(rows, 2025, "2025-05-01")).toHaveLength(1);
  expect(disziplinenImJahr(rows, 2025, null)).toEqual({ einzel: true, doppel: true });
  expect(disziplinenImJahr(rows, 2023, null)).toEqual({ einzel: true, doppel: false });
  // 2022 holds nothing but a correction and is therefore no season.
  expect(saisonJahre(rows)).toEqual([2025, 2023]);
  // The running year can be chosen before anything was played in it, but the report opens on 2025,
  // the newest year with matches.
  expect([jahresliste(rows, "2026-01-01"), startJahr(rows, "2026-01-01")]).toEqual([
    [2026, 2025, 2023],
    2025,
  ]);
  expect([jahresliste([], TODAY), startJahr([], TODAY)]).toEqual([[2025], 2025]);
});

test("ratings say more about singles than about doubles", () => {
  // A lower ITN is the stronger one. The same gap of 0.8 leaves 17 percent in singles and 38 in
  // doubles, nearer to even.
  const chances = [erwartung(5, 5.7, null), erwartung(5, 4.2, true), erwartung(5, 4.2, false)];
  expect(chances.map((chance) => Math.round(chance * 100))).toEqual([80, 17, 38]);
});

test("walkovers and discarded matches count on some axes only", () => {
  const even = rated(5, 5);
  const base = daily("2025-05-01", [even, rated(4.99, 5, false)]);
  // Adds one match to the base on a later day, so each count below shows what that match alone
  // contributed.
  const axesWith = (more: object) => achsenVon([...base, played("2025-05-03", { ...even, ...more })]);
  const counts = ({ siegqualitaet, kaliber, ausbeute, fortschritt, einsatz }: SeasonAxes) =>
    [siegqualitaet, kaliber, ausbeute, fortschritt, einsatz].map((axis) => axis?.n);
  expect(counts(achsenVon(base))).toEqual([2, 2, 40, 2, 2]);
  // A walkover won raises only progress and commitment.
  expect(counts(axesWith(walkover))).toEqual([2, 2, 40, 3, 3]);
  // A walkover lost counts for win quality as well, unlike one that was won.
  expect(counts(axesWith({ ...walkover, gewonnen: false }))).toEqual([3, 2, 40, 3, 3]);
  // A discarded match keeps its games and its opponent's level, but adds nothing to win quality or
  // progress.
  expect(counts(axesWith({ gestrichen: true }))).toEqual([2, 3, 60, 2, 3]);
});

test("games won need twelve games, and a set that went to a tiebreak has its games too", () => {
  const share = (ergebnis: string) => achsenVon([played("2025-05-01", { ergebnis })]).ausbeute;
  // Eleven games are one too few.
  expect(share("6:5")).toBeNull();
  expect(share("6:6")).toMatchObject({ roh: 0.5, n: 12, score: 50 });
  // The sets hold 13 and 6 games; the tiebreak points in brackets are not added.
  expect(share("7:6(5) 6:0")?.n).toBe(19);
});

test("progress is what the matches did to the rating, in whatever order the day's rows come", () => {
  const second = played("2025-05-01", { itnVor: 4.9, itnNach: 4.85 });
  const first = played("2025-05-01", { itnVor: 5, itnNach: 4.9 });
  // The ITN falls from 5 to 4.9 and on to 4.85, which is progress of 0.15. The string comparison
  // keeps floating point noise out.
  expect(achsenVon([second, first]).fortschritt?.roh.toFixed(2)).toBe("0.15");
  expect(achsenVon([first]).fortschritt).toBeNull();
});

test("commitment counts a match without a competition as one of its day, and tells what counts and every tournament", () => {
  // The three daily matches fall on 31 May, 1 June and 2 June, so the season crosses a month.
  const rows = [
    ...daily("2025-05-31", [{ bewerb: null }, { bewerb: null }, {}]),
    played("2025-06-02", rated(5, 5)),
    played("2025-06-03", { ...rated(5, 5, false), ...walkover }),
    played("2025-07-02", { ...walkover, gegner: ["Eva Moser"] }),
    played("2025-08-02", { ...lost, gestrichen: true, bewerb: "Hallencup" }),
  ];
  const { zaehler, n } = achsenVon(rows).einsatz;
  // All seven rows count here, walkovers and the discarded match included, whereas partien below
  // holds only four.
  expect(n).toBe(7);
  expect(chronikVon(rows).map(({ monat, partien, gewertet }) => [monat, partien, gewertet])).toEqual([
    [5, 1, 0],
    [6, 3, 1],
  ]);
  // The four competitions are two nameless ones, one for each day, the helper's default and
  // Hallencup, whose match was discarded. Eva Moser is no opponent, since that match was a
  // walkover.
  expect(zaehler).toEqual({
    partien: 4,
    spieltage: 3,
    bewerbe: 4,
    gegner: 1,
    monate: 2,
  });
  // Commitment has a score even in an empty season, where other axes may be null.
  expect(achsenVon([]).einsatz.score).toBe(0);
});

const axes = (...scores: (number | null)[]) => {
  // The scores are given in this order, with commitment third, not last as in the counts above.
  const [siegqualitaet, kaliber, einsatz, ausbeute, fortschritt] = scores.map((score) =>
    score === null ? null : { score, roh: 0, n: 1 },
  );
  return { siegqualitaet, kaliber, einsatz, ausbeute, fortschritt } as SeasonAxes;
};

test("a grade weighs the axes there are, within what so many matches can reach", () => {
  expect(noteAus(axes(60, 55, 40, null, 70), 12)).toEqual({
    wert: 56,
    index: 12,
    kuerzel: "B-",
    indexRoh: 12,
    gedeckelt: false,
    spanne: { von: 10, bis: 14 },
    belegt: 0.84,
    fehlend: ["ausbeute"],
  });
  // Ten matches reach index 14 at most, so a raw 15 is held at B+, and the span ends there too.
  expect(noteAus(axes(90, 70, 40, 80, 70), 10)).toMatchObject({
    wert: 71.2,
    indexRoh: 15,
    kuerzel: "B+",
    gedeckelt: true,
    spanne: { von: 12, bis: 14 },
  });
  // Sixty matches do not make up for three missing axes.
  expect(noteAus(axes(90, null, 40, null, null), 60)).toBeNull();
  expect([noteAus(axes(0, 0, 0, 0, 0), 60)?.kuerzel, noteAus(axes(99, 99, 99, 99, 99), 60)?.kuerzel]).toEqual(
    ["F-", "S+"],
  );
});

// The window grows evenly around C: 3 matches reach two steps either way, 45 reach nine, and the
// 46th opens the whole scale.
test.each([
  [3, "D+", "B-"],
  [6, "D", "B"],
  [10, "D-", "B+"],
  [15, "E+", "A-"],
  [21, "E", "A"],
  [28, "E-", "A+"],
  [36, "F+", "S-"],
  [45, "F", "S"],
  [46, "F-", "S+"],
])("%i matches reach from %s to %s", (n, low, high) => {
  const { von, bis } = skalenfenster(n);
  expect([NOTEN[von], NOTEN[bis]]).toEqual([low, high]);
});

test("a grade's colour goes by its letter, the opacity by its sign", () => {
  expect(["S+", "A", "B-", "C", "D", "E"].map(notenfarbe)).toEqual([
    "platin",
    "teal",
    "violett",
    "neutral",
    "schiefer",
    "gedaempft",
  ]);
  expect(["A+", "A", "A-"].map(notendeckkraft)).toEqual([1, 0.88, 0.76]);
  // The second pair shows that an axis may stand beside itself, so callers must leave it out
  // themselves.
  expect([darfNebeneinander("ausbeute", "siegqualitaet"), darfNebeneinander("kaliber", "kaliber")]).toEqual([
    false,
    true,
  ]);
});

test("the best month has the most wins, then the better share, then comes first", () => {
  const month = (monat: number, partien: number, siege: number) => ({ monat, partien, siege }) as SeasonMonth;
  // Three months have four wins. March needed five matches for them, and April comes before May.
  // June won everything but has fewer than three matches.
  expect(besterMonat([month(3, 5, 4), month(4, 4, 4), month(5, 4, 4), month(6, 2, 2)])?.monat).toBe(4);
  // Two months pass the first check, yet March is too short and April has no win.
  expect(besterMonat([month(3, 2, 2), month(4, 5, 0)])).toBeNull();
  expect([besterMonat([month(3, 5, 5)]), besterMonat([month(3, 3, 1), month(4, 2, 0)])]).toEqual([
    null,
    null,
  ]);
});

test("a streak lasts over days without a match played, and ends with a day on which one was lost", () => {
  const rows = [
    ...times(2, played("2025-05-01")),
    played("2025-05-02", walkover),
    played("2025-05-03"),
    played("2025-05-04"),
    played("2025-05-04", lost),
    ...daily("2025-05-05", times(3, {})),
  ];
  // Two wins on 1 May and one on 3 May make three; the walkover between neither adds a day nor
  // ends the run. The later run of three is only as long, so the first one stays.
  expect(laengsteSiegserie(rows)).toEqual({ laenge: 3, von: "2025-05-01", bis: "2025-05-03", tage: 2 });
  expect(laengsteSiegserie([played("2025-05-01", lost)])).toBeNull();
});

test("a season without a grade says why", () => {
  const report = (year: number, n: number) =>
    saisonbericht(daily(`${year}-05-01`, times(n, {})), year, TODAY, null);
  expect(report(2023, 9)).toMatchObject({
    note: null,
    ohneNote: "zu_wenige_partien",
    auftakt: { partien: 9, noetig: 10 },
  });
  // The year is checked before the number of matches, so nine matches are not the reason given
  // here.
  expect(report(2018, 9)).toMatchObject({ note: null, ohneNote: "vor_2019", auftakt: null });
  expect(report(2023, 10)).toMatchObject({ note: null, ohneNote: "zu_wenige_achsen", auftakt: null });
});

test("a running season is compared up to the same day, a finished one with the whole year", () => {
  const matches = times(12, rated(5, 5));
  const rows = [
    ...daily("2024-06-10", matches),
    ...daily("2025-05-01", matches),
    ...daily("2023-05-01", times(3, { einzel: false })),
  ];
  const running = saisonvergleich(rows, 2025, TODAY);
  // Of the twelve daily matches from 10 June, six fall on or before the 15th. That is too few for
  // a grade, hence no steps.
  expect(running).toMatchObject({ stichtag: "2024-06-15", vorjahr: { partien: 6 }, stufen: null });
  const later = saisonvergleich(rows, 2025, "2026-01-02");
  expect(later).toMatchObject({ stichtag: null, vorjahr: { partien: 12 }, differenz: 0, stufen: 0 });
  // 2023 had only doubles. Play in either discipline makes a previous season exist, so the singles
  // report is there but empty.
  expect(saisonvergleich(rows, 2024, TODAY).vorjahr).toMatchObject({ partien: 0, note: null });
  expect(saisonvergleich(rows, 2023, TODAY).vorjahr).toBeNull();
});
