/*
 * Pins down the pure functions behind the analysis pages: reading addresses and years from links,
 * counting wins and losses, following the ITN through a year, and choosing preview texts. Inputs
 * are small hand-made matches and rows, and the current day is passed in as a fixed string where
 * it matters, so results do not depend on the clock.
 */
import { describe, expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import type { MyMatch } from "@/matches/history/my-match";
import { aMyMatch } from "@/matches/history/my-match-builder";
import { analysePfadFuerBereich, vertiefungAusParam, vertiefungsInhalt } from "./areas";
import { zeilenVorschau } from "./overview/preview";
import { gltaNote, jahresVerlauf, monatsBilanzen, spanneText } from "./overview/year-course";
import {
  analyseAuswahl,
  analyseBilanz,
  analyseJahre,
  geltendesAnalyseJahr,
  jahrAusParam,
  jahrPill,
  medaillenJahr,
  zaehlbasis,
} from "./years";

const MONTHS = "Jan,Feb,Mär,Apr,Mai,Jun,Jul,Aug,Sep,Okt,Nov,Dez";

/**
 * Starts without opponents; whatever a test passes in "more" is spread last and wins.
 */
const played = (playedOn: string, won: boolean | null, more: Partial<MyMatch> = {}) =>
  aMyMatch({ playedOn, won, opponents: [], ...more });

describe("addresses", () => {
  // A repeated parameter arrives as a list, of which the first entry counts. "constructor" would
  // be found on a plain object used as a lookup table, so it must give null.
  test.each([
    ["spielweise", "meta"],
    [["gegner", "meta"], "gegner"],
    ["rangliste", null],
    ["constructor", null],
    [undefined, null],
  ])("the page for %j is %s", (param, area) => expect(vertiefungAusParam(param)).toBe(area));

  // "muster" has no successor, so it leads to the overview just like a missing value.
  test.each([
    ["modell", "/analyse/rechenweg"],
    ["punkte", "/analyse/meta?abschnitt=meta"],
    ["titel", "/analyse/erfolge?abschnitt=trophaeen"],
    ["muster", "/analyse"],
    [undefined, "/analyse"],
  ])("the former statistics %s are at %s", (area, path) => expect(analysePfadFuerBereich(area)).toBe(path));

  test("the GLTA has a ranking in place of a rating", () => {
    expect(vertiefungsInhalt("wertung", "glta")).toBe("rangliste");
    expect(vertiefungsInhalt("wertung", "itn")).toBe("wertung");
  });

  // Only four digits or "alle" are taken; anything else is null rather than a guess.
  test.each([
    ["2024", "2024"],
    ["alle", "alle"],
    ["24", null],
    ["2024-01", null],
    [undefined, null],
  ])("a link that names the year %s means %s", (param, year) => expect(jahrAusParam(param)).toBe(year));
});

describe("years", () => {
  const heute = "2026-03-01";

  test("the newest year with matches stands in for one without", () => {
    // Empty and null dates are dropped, the two dates of 2024 become one entry, and the newest
    // year leads.
    const years = analyseJahre(["2023-05-01", "", null, "2024-01-01", "2024-12-31"]);
    expect(years).toEqual(["2024", "2023"]);
    // 2026 is the running year but has no matches, so 2024 takes its place, as it does for no
    // stored choice.
    const shown = ["2026", "2023", "alle", null].map((stored) => geltendesAnalyseJahr(stored, years, heute));
    expect(shown).toEqual(["2024", "2023", "alle", "2024"]);
    // Without any matches there is no newest year, and the running one is used.
    expect(geltendesAnalyseJahr(null, [], heute)).toBe("2026");
  });

  test("only the running year is called unfinished", () => {
    expect(["alle", "2026", "2025"].map((year) => jahrPill(year, heute).art)).toEqual([
      "alle",
      "bisher",
      "jahr",
    ]);
    // Medals need a single year, so "alle" becomes the running one.
    expect(["alle", "2025"].map((year) => medaillenJahr(year, heute))).toEqual(["2026", "2025"]);
  });
});

describe("the record", () => {
  const discarded = { before: 5, delta: 0.1, after: 5, discarded: true };
  // The third match is a doubles. The walkover and the match with a discarded rating must not
  // count anywhere.
  const matches = [
    played("2026-05-01", true),
    played("2026-05-02", false, { single: null }),
    played("2026-05-03", true, { single: false }),
    played("2026-05-04", true, { walkover: true }),
    played("2026-05-05", false, { itn: discarded }),
    played("2025-05-05", true),
  ];

  test("counts what was decided on court, by year and discipline", () => {
    const record = (jahr: string, disziplin: "einzel" | "doppel" | "alle") =>
      analyseBilanz(analyseAuswahl(matches, { jahr, disziplin }));
    // The win of 1 May and the loss of 2 May remain: a match whose "single" is null counts as
    // singles.
    expect(record("2026", "einzel")).toEqual({ siege: 1, niederlagen: 1, partien: 2, quote: 50 });
    // Three wins, of 1 May, 3 May and 2025, against one loss: 3 of 4 is 75.
    expect(record("alle", "alle")).toEqual({ siege: 3, niederlagen: 1, partien: 4, quote: 75 });
    // No matches give no rate, which differs from a rate of 0.
    expect(record("2025", "doppel").quote).toBeNull();
  });

  test("says what it was counted from", () => {
    const basis = { welt: "itn", disziplin: "einzel" } as const;
    expect(zaehlbasis({ ...basis, anzahl: 0, jahr: "alle" })).toMatchObject({ art: "leer", jahr: null });
    expect(zaehlbasis({ ...basis, anzahl: 2, jahr: "2026" })).toMatchObject({ art: "itn", anzahl: 2 });
  });

  test("of the months covers twelve at most, empty ones too", () => {
    // The walkover of January 2026 must not move the end, so the twelve months run back from
    // December 2025 and leave out December 2024.
    const months = monatsBilanzen(
      [
        played("2024-12-30", true),
        played("2025-02-01", true),
        played("2025-12-01", false),
        played("2026-01-09", true, { walkover: true }),
        played("", true),
      ],
      MONTHS,
    );
    expect(months).toHaveLength(12);
    expect(months[0]).toEqual({ monat: "2025-01", label: "Jan", siege: 0, niederlagen: 0 });
    expect(months.at(-1)).toEqual({ monat: "2025-12", label: "Dez", siege: 0, niederlagen: 1 });
    // A match without a result opens no month.
    expect(monatsBilanzen([played("2026-01-09", null)], MONTHS)).toEqual([]);
  });
});

describe("the course of the ITN", () => {
  // Rounded because sums of decimals can carry stray digits, while the expectations below compare
  // exactly.
  const rated = (played_on: string, itn_before: number, itn_delta: number) =>
    ({
      played_on,
      itn_before,
      itn_delta,
      itn_after: Number((itn_before + itn_delta).toFixed(3)),
      result: "6:4 6:4",
    }) as OetvMatchRow;
  // Newest first; read from the bottom, the rating goes 5.1, 5, 4.9, 4.8 and back to 5.
  const rows = [
    rated("2026-01-20", 4.8, 0.2),
    rated("2025-09-01", 4.9, -0.1),
    rated("2025-05-02", 5, -0.1),
    rated("2024-05-02", 5.1, -0.1),
  ];

  test("begins with the rating before the year's first match and ends with the year", () => {
    const course = jahresVerlauf(rows, "2025");
    // A lower ITN is the better one, so falling from 5 to 4.8 is positive.
    expect(course).toMatchObject({ start: 5, ende: 4.8, ton: "positive", zeigeLinie: false });
    // The points run oldest first, against the order of the rows.
    expect(course.punkte.map(({ date }) => date)).toEqual(["2025-05-02", "2025-09-01"]);
    expect(jahresVerlauf(rows, "alle")).toMatchObject({ start: 5.1, ende: 5, zeigeLinie: true });
    expect(jahresVerlauf(rows, "2026").ton).toBe("negative");
    expect(jahresVerlauf(rows, "2023")).toMatchObject({
      start: null,
      ende: null,
      ton: "neutral",
      spanne: null,
    });
  });

  // Years appear only when the span crosses from one into another.
  test.each([
    ["2026-05", "2026-05", "Mai"],
    ["2026-05", "2026-07", "Mai–Jul"],
    ["2024-05", "2025-07", "Mai 2024–Jul 2025"],
  ])("from %s to %s is %s", (von, bis, text) => expect(spanneText({ von, bis }, MONTHS)).toBe(text));
});

test("a page's preview names what says more than its usual caption", () => {
  // The official rating alone and two opponents are not worth naming; a form value and a third
  // opponent are.
  const nothing = { amtlich: 4.8, formAlsWertung: null, grenze: null, gegnerAnzahl: 2 };
  expect(zeilenVorschau(nothing)).toEqual({ messungen: null, gegner: null });
  const known = zeilenVorschau({ ...nothing, formAlsWertung: 4.6, gegnerAnzahl: 3 });
  expect(known).toMatchObject({ messungen: { werte: [{ art: "amtlich" }, { art: "form" }] }, gegner: 3 });
});

test("the GLTA's note takes the singles ranking", () => {
  // The doubles entry stands first in the list below, so taking the first entry would fail. The
  // level is trimmed, and a missing rank stays null.
  const doubles = { category_label: "Men's Doubles", level: "a", rank: 3 };
  const singles = { category_label: "Men's Singles", level: " B ", rank: null };
  expect(gltaNote([doubles, singles])).toEqual({ division: "B", rang: null });
  expect(gltaNote([doubles])).toBeNull();
  // A level that is no division gives no note at all.
  expect(gltaNote([{ ...singles, level: "?" }])).toBeNull();
});
