/*
 * These tests check how a season is set beside the one before: the radar, the leading rise and
 * fall, the wording of the rating's progress, the reasons against a comparison and the counted
 * numbers. Some cases use bare axes made of scores, the others go through saisonvergleich with
 * seasons built by the helpers. The drawing of a grade is checked at the end.
 */
import { expect, test } from "vitest";
import { translate } from "@/i18n/translate";
import {
  achsenDiff,
  diffText,
  harteZahlen,
  radarSpeichen,
  speiche,
  vergleichszustand,
  vorjahrAchsenKey,
  vorjahrFuehrung,
} from "./comparison";
import { skalenfenster } from "./grade";
import { auftaktAnteil, notenFarbwert, notenleiste } from "./grade-bar";
import { saisonvergleich } from "./report";
import { daily, lost, played, rated, times } from "./test-season";
import type { AxisDiff, AxisKey, SeasonAxes, SeasonGrade, SeasonReport } from "./types";

/**
 * A fixed day after the end of 2025 keeps the results independent of the clock.
 */
const TODAY = "2026-02-01";

/**
 * A score is all that the radar and the differences read from an axis, hence the cast. Axes not
 * named are undefined here instead of null, and both count as missing.
 */
const axes = (scores: Partial<Record<AxisKey, number>>) =>
  Object.fromEntries(Object.entries(scores).map(([key, score]) => [key, { score }])) as unknown as SeasonAxes;

test("the radar has last year beside it only when every spoke has one", () => {
  // Scores are clamped first: 120 becomes 100, 50 gives 8 + 0.92 × 50 = 54, and −5 ends on the
  // base of 8.
  expect([120, 50, -5].map(speiche)).toEqual([100, 54, 8]);
  const now = axes({ siegqualitaet: 50, einsatz: 100 });
  // The kaliber of last year has no counterpart now, so it gets no spoke.
  const graded = { note: {}, achsen: axes({ siegqualitaet: 0, einsatz: 50, kaliber: 10 }) } as SeasonReport;
  expect(radarSpeichen(now, graded)).toEqual({
    mitVorjahr: true,
    speichen: [
      { key: "siegqualitaet", score: 50, vorjahr: 0, a: 54, b: 8 },
      { key: "einsatz", score: 100, vorjahr: 50, a: 100, b: 54 },
    ],
  });
  // Without a grade last year's scores are ignored, and both outlines coincide.
  const ungraded = radarSpeichen(now, { ...graded, note: null });
  expect(ungraded.mitVorjahr).toBe(false);
  expect(ungraded.speichen.every(({ a, b }) => a === b)).toBe(true);
  // One spoke without a counterpart is enough to drop the comparison.
  expect(radarSpeichen(now, { ...graded, achsen: axes({ einsatz: 50 }) }).mitVorjahr).toBe(false);
});

test("the clearest rise leads, with the clearest fall that may stand beside it", () => {
  // Each axis goes from 50 to 50 plus its difference.
  const change = (...diffs: [AxisKey, number][]) => {
    const now = axes(Object.fromEntries(diffs.map(([key, diff]) => [key, 50 + diff])));
    const before = axes(Object.fromEntries(diffs.map(([key]) => [key, 50])));
    const { hoch, tief } = vorjahrFuehrung(achsenDiff(now, before));
    return [hoch, tief].map((lead: AxisDiff | null) => lead && `${lead.key} ${diffText(lead.diff)}`);
  };
  // The fall of 15 is greater, but ausbeute may not stand beside siegqualitaet, so the fall of 9
  // takes its place.
  expect(change(["siegqualitaet", 12], ["ausbeute", -15], ["kaliber", -9])).toEqual([
    "siegqualitaet +12",
    "kaliber −9",
  ]);
  expect(change(["siegqualitaet", 12], ["ausbeute", -15])).toEqual(["siegqualitaet +12", null]);
  // Halves round up: 57.5 becomes 58, a rise of 8, but 42.5 becomes 43, a fall of 7 that misses
  // the threshold.
  expect(change(["ausbeute", 7.5], ["kaliber", -7.5])).toEqual(["ausbeute +8", null]);
  // Exactly 8 is enough, and with no rise there is no axis that the fall has to suit.
  expect(change(["ausbeute", -8])).toEqual([null, "ausbeute −8"]);
  expect([diffText(0), diffText(-3)]).toEqual(["±0", "−3"]);
  // 57 after 71 is 14 less, whatever stands behind the comma.
  expect(achsenDiff(axes({ ausbeute: 57.4 }), axes({ ausbeute: 70.8 }))[0]?.diff).toBe(-14);
});

test.each([
  [60, 55, "stärker verbessert"],
  [55, 80, "weniger verbessert"],
  [60, 40, "verbessert"],
  [50.5, 20, "kaum verändert"],
  [40, 60, "verschlechtert"],
  [30, 40, "stärker verschlechtert"],
  [40, 20, "weniger verschlechtert"],
])("a progress of %i after %i is told as what it did to the rating", (jetzt, vorjahr, text) => {
  // The wording depends on both distances from 50, not on the difference: 55 after 80 is still an
  // improvement, by 5 after 30, and 60 after 40 follows a decline, so no degree is named.
  const diff = { key: "fortschritt" as const, jetzt, vorjahr, diff: jetzt - vorjahr };
  const words = translate("de", vorjahrAchsenKey(diff), { partien: "Doppel" });
  expect(words).toBe(`im Doppel deine Wertung ${text}`);
});

test("two seasons are compared by their grades, or it is said why not", () => {
  const full = (year: number) => daily(`${year}-05-01`, times(12, rated(5, 5)));
  const few = (year: number) => daily(`${year}-05-01`, times(3, rated(5, 5)));
  // Without ratings siegqualitaet, kaliber and fortschritt are null, so there are enough matches
  // but too few axes for a grade.
  const bare = (year: number) => daily(`${year}-05-01`, times(12, {}));
  const state = (year: number, ...seasons: ReturnType<typeof full>[]) => {
    // All seasons are passed on, since a gap can be told from a first season by the older rows
    // alone.
    const rows = seasons.flat();
    return vergleichszustand(saisonvergleich(rows, year, TODAY), rows);
  };
  expect([
    state(2025, full(2025)),
    state(2025, full(2025), full(2023)),
    state(2025, full(2025), full(2024)),
    state(2025, few(2025), full(2024)),
    state(2019, full(2019), full(2018)),
    state(2025, full(2025), bare(2024)),
    state(2025, full(2025), few(2024)),
  ]).toEqual([
    "ersteSaison",
    "luecke",
    "ja",
    "ohneEigeneNote",
    "vorjahrVor2019",
    "vorjahrOhneAchsen",
    "vorjahrZuDuenn",
  ]);
});

test("the counted numbers of both years", () => {
  const rows = [...daily("2025-05-01", [rated(5, 4.8), lost]), played("2024-05-01")];
  const comparison = saisonvergleich(rows, 2025, TODAY);
  // With no final rating in either year, the row for it is missing below.
  const spans = { jetzt: { anfang: 5, ende: null }, vorjahr: null };
  expect(harteZahlen(rows, comparison, spans)).toEqual([
    { key: "partien", jetzt: "2", vorjahr: "1" },
    { key: "bilanz", jetzt: "1–1", vorjahr: "1–0" },
    { key: "wertungAnfang", jetzt: "5,000", vorjahr: null },
    { key: "besterSieg", jetzt: "Ida Egger · ITN 4,800", vorjahr: null },
    { key: "bewerbe", jetzt: "1", vorjahr: "1" },
  ]);
  // A season without matches gives no rows at all, even though the year before had some.
  expect(harteZahlen(rows, saisonvergleich(rows, 2026, TODAY))).toEqual([]);

  const pair = { ...rated(5, 4.8), einzel: false, gegner: ["Ida Egger", "Eva Moser"] };
  const doubles = daily("2025-05-01", [pair]);
  const best = harteZahlen(doubles, saisonvergleich(doubles, 2025, TODAY, "doppel")).find(
    ({ key }) => key === "besterSieg",
  );
  // In a pair the rating stands right behind the first name, the one it is shown for.
  expect(best?.jetzt).toBe("Ida Egger (ITN 4,800) / Eva Moser");
});

test("how a grade is drawn", () => {
  expect(["S+", "A", "B-", "F"].map(notenFarbwert)).toEqual([
    "#C9DCF0ff",
    "#4FD1C5e0",
    "#A78BFAc2",
    "#66718Ae0",
  ]);
  // Index and range are set by hand, so the bar is tested apart from the grading.
  const grade = { index: 12, spanne: { von: 10, bis: 14 } } as SeasonGrade;
  expect(notenleiste(grade, skalenfenster(10))).toMatchObject({
    vonKuerzel: "D-",
    bisKuerzel: "B+",
    offen: false,
  });
  expect(notenleiste(grade, skalenfenster(46)).offen).toBe(true);
  // 4 of the 10 matches needed fill 0.4 of the bar, and without a count it stays empty.
  expect([auftaktAnteil({ partien: 4, noetig: 10 }), auftaktAnteil(null)]).toEqual([0.4, 0]);
});
