/*
 * Checks the season model and the texts and figures drawn from it, by sending small hand-made
 * match rows through the real functions. One builder makes a row, another repeats it, and a third
 * turns rows into the singles model of 2024 as seen on a given day. Translations are the real
 * English ones, so a changed wording can break an expectation here. Several tests mix in walkovers
 * and discarded results, which must not be counted.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import { translate } from "@/i18n/translate";
import { saisonInhalte } from "../report/contents";
import { ausOetvZeilen } from "../report/rows";
import { detailRows } from "./detail-rows";
import { accountText, erwartungskonto, formverschiebung } from "./expectation";
import { seasonModel, wertungsspanne, whyNotCompared, windowText } from "./season-model";

/** An even singles match of the user, won in two sets. */
const match = (more: Partial<OetvMatchRow> = {}) =>
  ({
    match_key: null,
    played_on: "2024-05-04",
    tournament: "Sommercup",
    opponent_name: "Egger Ida",
    result: "6:4 6:4",
    has_won: true,
    single: true,
    itn_before: 5,
    itn_delta: -0.01,
    itn_after: 4.99,
    opponent_itn: 5,
    discarded: false,
    ...more,
  }) as OetvMatchRow;

/**
 * Makes n separate objects of equal content, same day and same opponent. They are not merged:
 * twelve of them count as twelve matches.
 */
const times = (n: number, more?: Partial<OetvMatchRow>) => Array.from({ length: n }, () => match(more));
const t = (key: Parameters<typeof translate>[1], params?: Parameters<typeof translate>[2]) =>
  translate("en", key, params);

/**
 * The year is fixed, so the day passed in decides whether the season is still running: a day in
 * 2024 leaves it open, one in 2025 finds it over.
 */
const model = (rows: OetvMatchRow[], heute: string) =>
  seasonModel(rows, { jahr: 2024, heute, disziplin: "einzel" }, t);

test("a running season has the rating of the same day a year before beside it", () => {
  // Newest first, the order in which the model expects its matches.
  const rows = [
    match({ played_on: "2024-03-01" }),
    match({ played_on: "2023-11-01", itn_before: 5.6, itn_after: 5.5, itn_delta: -0.1 }),
    match({ played_on: "2023-02-01", itn_before: 6, itn_after: 5.8, itn_delta: -0.2 }),
  ];
  // In June 2024 the year before is cut at the same day of 2023, so only the February match
  // counts: 5.8 after it, and 5.8 + 0.2 = 6 before it. Once 2024 is over there is no cut, and the
  // November match moves the end to 5.5.
  const spanOn = (day: string) => wertungsspanne(model(rows, day).wertung.vorjahr);
  expect(spanOn("2024-06-14")).toEqual({ anfang: 6, ende: 5.8 });
  expect(spanOn("2025-01-05")).toEqual({ anfang: 6, ende: 5.5 });
  // Without a match in 2023 there is no series, and so no span.
  expect(wertungsspanne(model([match()], "2024-06-14").wertung.vorjahr)).toBeNull();
});

test("a year whose first days alone are compared is not said to have no grade", () => {
  // Twelve matches are enough for a grade, but all lie in September. On January 6 the compared
  // part of 2023 is therefore empty, and the text must speak of that day, not of the whole year.
  const before = times(12, { played_on: "2023-09-01" });
  const textOn = (day: string) => whyNotCompared(model([...before, match()], day), t);
  expect(textOn("2024-01-06")).toBe("On the same day last year, January\u00a06, you had 0\u00a0matches.");
  // By October the twelve matches fall inside the compared part, so it is now 2024, with its
  // single match, that lacks the grade.
  expect(textOn("2024-10-01")).toMatch(/^There is no grade for 2024 yet/);
  // Two rows but one counted match, as the walkover drops out; the text has to name the smaller
  // number.
  const few = [match({ played_on: "2023-09-01" }), match({ played_on: "2023-09-02", result: "w.o." })];
  expect(whyNotCompared(model([...few, match()], "2025-01-06"), t)).toMatch(
    /^There is no grade for 2023 \(one counted match\)/,
  );
});

test("the parts of a season are told apart only where both disciplines were played", () => {
  const keys = (rows: OetvMatchRow[]) =>
    detailRows(saisonInhalte(rows, 2024, "en"), 2024, t).map(({ key, bilanz }) => [
      key,
      bilanz && `${bilanz.wins}–${bilanz.losses}`,
    ]);
  // The walkover added below leaves the singles at 1–0. The tournaments add both disciplines up to
  // 1–1 and then split them again in two rows of their own.
  const doubles = match({ single: false, has_won: false, result: "4:6 4:6", double_partner: "Kern Eva" });
  expect(keys([match(), doubles, match({ result: "w.o." })])).toEqual([
    ["einzel", "1–0"],
    ["doppel", "0–1"],
    ["mannschaft", null],
    ["turniere", "1–1"],
    ["turniere-unterEinzel", "1–0"],
    ["turniere-unterDoppel", "0–1"],
  ]);
  // With singles alone the split would only repeat the line above it, so two of the six rows go.
  expect(keys([match()])).toHaveLength(4);
});

test("wins are held against what the ratings expected, as the grade and the months do", () => {
  // Nine counted matches give no account. If either of these two counted, there would be ten, and
  // ten are enough in the next step.
  const uncounted = [match({ discarded: true }), match({ result: "w.o." })];
  expect(erwartungskonto(ausOetvZeilen([...times(9), ...uncounted]))).toBeNull();
  const { zeilen, vergleich } = model([...times(6), ...times(4, { has_won: false, opponent_itn: 4 })], "");
  const { erwartet, siege } = erwartungskonto(zeilen)!;
  // Six wins less the expected number must equal the raw value of the axis, so both places have to
  // reckon the expectation alike.
  expect(siege - erwartet).toBeCloseTo(vergleich.jetzt.achsen.siegqualitaet!.roh);
  // All ten matches were played in May, so the first month of the chronicle carries the
  // expectation of the whole season.
  expect(vergleich.jetzt.chronik[0]?.erwartet).toBeCloseTo(erwartet);
});

test("walkovers and discarded results change no number of matches that the texts name", () => {
  // Fourteen rows in all, of which twelve count.
  const uncounted = [match({ result: "w.o.", has_won: false }), match({ discarded: true })];
  const played = [...times(6), ...times(6, { has_won: false, result: "4:6 4:6" })];
  const { zeilen, vergleich, erzaehlung } = model([...played, ...uncounted], "2025-01-06");
  const account = erwartungskonto(zeilen)!;
  const texts = [
    ...erzaehlung.saetze.map(({ text }) => text),
    windowText(vergleich.jetzt, t),
    t(accountText(account), { n: account.n }),
  ];
  // Takes the number in front of "matches" from each text; a text without one adds nothing. The \s
  // also accepts the no-break space that the translations put after numbers.
  const told = texts.flatMap((text) => /(\d+)\s(?:rated |ratable )?matches/.exec(text ?? "")?.[1] ?? []);
  // Six texts name the number today. A new sentence that names it as well changes this count, even
  // if its number is right.
  expect(told).toEqual(Array(6).fill("12"));
});

test.each([
  [6, 7, "saison.kontoUeber"],
  [6.05, 7, "saison.kontoGenau"],
  [7.05, 6, "saison.kontoUnter"],
])("%d wins expected and %i won", (erwartet, siege, text) =>
  expect(accountText({ erwartet, siege, n: 12 })).toBe(text),
);

test("the form of a past season is that of its last day, and a neutral one is not shown", () => {
  const strong = times(12, { played_on: "2024-06-01", result: "6:0 6:0" });
  // There is no earlier match, so the form at the start is neutral and comes back as null, and
  // without it there is no difference either.
  expect(formverschiebung(strong, 2024, "2024-06-20")).toMatchObject({ anteilA: null, delta: null });
  expect(formverschiebung(strong, 2024, "2024-06-20")?.anteilE).toBeGreaterThan(0.1);
  // Both are asked on the same late day. The start of 2025 equals the end of 2024 only because a
  // past season is measured at its own end and not on the day of asking.
  expect(formverschiebung(strong, 2025, "2026-02-01")?.anteilA).toEqual(
    formverschiebung(strong, 2024, "2026-02-01")?.anteilE,
  );
  expect(formverschiebung([], 2024, "2024-06-20")).toBeNull();
});
