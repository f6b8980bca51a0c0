/*
 * Checks how a season's matches become sentences, moments, awards and a shared card, and which of
 * them are picked when space is short. Most cases build rows with the test helpers, run them
 * through the comparison and the narrative, and look at sentence keys or the German wording.
 * Others hand made-up axes or sentences straight to the rule under test. The last one covers the
 * rating curve.
 */
import { expect, test } from "vitest";
import { type TextKey, type TextParams, translate } from "@/i18n/translate";
import {
  auswaehlen,
  begleiter,
  berichtOhneWiederholung,
  regalMomente,
  saisonErzaehlung,
  teilkarte,
} from "./narrative";
import { saisonWertung } from "./rating-curve";
import { saisonvergleich } from "./report";
import { noteRoh } from "./sentences";
import { daily, lost, played, rated, times, walkover } from "./test-season";
import type { SeasonAxes, SeasonNarrative, SeasonRow, SeasonSentence } from "./types";

const german = (key: TextKey, params?: TextParams) => translate("de", key, params);
/**
 * A fixed day after the end of 2025 keeps the results independent of the clock.
 */
const TODAY = "2026-02-01";

const tell = (rows: SeasonRow[], jahr = 2025, heute = TODAY) =>
  saisonErzaehlung(rows, saisonvergleich(rows, jahr, heute), german);
const keys = (sentences: readonly SeasonSentence[]) => sentences.map(({ schluessel }) => schluessel);

test("a season without matches says what is missing", () => {
  const { auswahl, momente } = tell([], 2026);
  expect(momente).toEqual([]);
  // Without a grade there are no `note` sentences, and without matches no moments, so the opening
  // and two `einordnung` sentences remain.
  expect(keys(auswahl)).toEqual(["saison.einstiegLeer", "saison.auftakt", "saison.bezug"]);
  expect(auswahl[1]?.text).toMatch(/^Noch 10\u00a0Partien bis zur Note/);
});

test("a first season opens in another way than a later one", () => {
  const few = daily("2025-05-01", times(5, lost));
  expect(tell(few).saetze[0]?.text).toBe(
    "5\u00a0Partien, verteilt auf einen Monat. Du warst auf dem Platz, und da fängt alles an.",
  );
  // One match in 2022 is enough to make 2025 a later season; the years need not adjoin.
  expect(tell([...few, played("2022-05-01")]).saetze[0]?.schluessel).toBe("saison.einstiegDabei");
  expect(tell(daily("2025-05-01", times(2, walkover))).saetze[0]?.text).toBe(
    "2\u00a0Partien endeten kampflos. Gespielt wurde keine.",
  );
});

test("what the opening tells is not told again, but stays a moment", () => {
  // Own rating 6 against 5.1 gives the 0,90, and the lost first set makes the same match a
  // comeback. The 3.9 opponent is the stronger one, so the best win is a different match.
  const upset = { ...rated(6, 5.1), ergebnis: "4:6 6:4 6:4", gegner: ["Eva Moser"] };
  const { saetze, momente } = tell([
    ...daily("2025-05-01", [rated(4, 3.9), upset, lost]),
    played("2025-06-01", lost),
  ]);
  expect(saetze[0]?.text).toBe(
    "Das Beste zuerst: Du hast Eva Moser geschlagen, 0,90\u00a0ITN besser gewertet als du.",
  );
  expect(momente.map(({ key }) => key)).toEqual([
    "wertvollsterSieg",
    "comeback",
    "besterSieg",
    "besterMonat",
  ]);
  // The opening used up the upset, so both moments about that match go, the comeback included.
  expect(keys(saetze.filter(({ block }) => block === "momente"))).toEqual([
    "saison.momentBesterSieg",
    "saison.momentMonat",
  ]);
});

test("a win over an equal is not told as one over somebody better", () => {
  const openingWith = (itn: number) =>
    tell(daily("2025-05-01", [rated(5, itn), rated(5, itn, false), lost])).saetze[0]?.schluessel;
  // A lead of 0.01 still counts as better; 0.004 would print as 0,00 in the opening's two
  // decimals.
  expect(openingWith(4.99)).toBe("saison.einstiegSieg");
  expect(openingWith(4.996)).toBe("saison.einstiegAntritt");
});

test("a pair has its own wording, and a day its month's name", () => {
  const names = ["Ida Egger", "Eva Moser"];
  // With two opponents the first one's ITN is the one measured, which the text has to say.
  const pair = { ...rated(5, 4.9), einzel: false, gegner: names, ergebnis: "6:4 1:0 ret." };
  // Four days on end from 31 May run to 3 June, so the streak's dates cross a month.
  const rows = daily("2025-05-31", times(4, pair));
  const { momente, saetze } = saisonErzaehlung(rows, saisonvergleich(rows, 2025, TODAY, "doppel"), german);
  const texts = [...momente, ...saetze].map(({ text }) => text);
  expect(texts).toContain(
    "Bester Sieg: Ida Egger / Eva Moser, 6:4\u00a01:0\u00a0ret. Die ITN\u00a04,900 ist die von Ida Egger.",
  );
  expect(texts).toContain(
    "4\u00a0Siege in Folge an 4\u00a0Spieltagen, vom 31.\u00a0Mai bis zum 3.\u00a0Juni.",
  );
  expect(keys(saetze)).toContain("saison.auftaktDoppel");
});

const axes = (scores: Partial<Record<keyof SeasonAxes, number>>) =>
  Object.fromEntries(
    ["siegqualitaet", "kaliber", "einsatz", "ausbeute", "fortschritt"].map((key) => {
      const score = scores[key as keyof SeasonAxes] ?? 50;
      return [key, { score, roh: 0.02, n: 20, zaehler: {} }];
    }),
  ) as unknown as SeasonAxes;

test("two axes that say the same are never set against each other", () => {
  // `ausbeute` and `fortschritt` have the lowest scores but may not stand against `siegqualitaet`,
  // so the low pole is `einsatz` at its default of 50.
  const weak = { siegqualitaet: 75, ausbeute: 40, fortschritt: 35 };
  expect(noteRoh(axes({ ...weak, kaliber: 52 }), [], "einzel")[0]).toMatchObject({
    schluessel: "saison.notePol",
    werte: { tiefKey: "saison.achse_einsatz" },
  });
  // `einsatz` at 56 is now 19 below the 75 instead of 25, too little for two poles.
  const even = noteRoh(axes({ ...weak, kaliber: 60, einsatz: 56 }), [], "einzel");
  expect(even[0]?.schluessel).toBe("saison.noteEng");
});

test("a discipline's matches move a rating that belongs to both", () => {
  const progress = (roh: number) => {
    const both = [rated(5, 5), rated(5, 5, false)];
    // Each of the 12 doubles moves the rating by a twelfth, so together they add up to `roh`. A
    // lower ITN is an improvement, hence the minus.
    const doubles = both.map((match) => ({ ...match, itnNach: 5 - roh / 12, einzel: false }));
    const rows = daily("2025-05-01", times(6, doubles).flat());
    const { saetze } = saisonErzaehlung(rows, saisonvergleich(rows, 2025, TODAY, "doppel"), german);
    // The opening comes first in `saetze`, so it is the one found when it is about this axis, as
    // at 0.858.
    return saetze.find(({ achse }) => achse === "fortschritt")?.text.replaceAll("\u00a0", " ");
  };
  expect([0.02, 0.018, -0.3, 0.858].map(progress)).toEqual([
    "Fortschritt: Deine Doppel haben deine Wertung um 0,020 ITN verbessert.",
    "Fortschritt: Deine Doppel haben deine Wertung kaum verändert.",
    "Fortschritt: Deine Doppel haben deine Wertung um 0,300 ITN verschlechtert.",
    "Das Beste zuerst: Deine Doppel haben deine Wertung um 0,858 ITN verbessert.",
  ]);
});

// A change of grade is told as such when enough points stand behind it: one step at 7.55 still
// reads as close and at 7.6 no longer, and two steps down at -7 are close too.
test.each([
  [0, 9, "saison.vorjahrGleich"],
  [1, 7.55, "saison.vorjahrNah"],
  [1, 7.6, "saison.vorjahrEineStufe"],
  [2, 8, "saison.vorjahrHoeher"],
  [-2, -8, "saison.vorjahrTiefer"],
  [-2, -7, "saison.vorjahrNah"],
])("%i steps and %d points against last year", (stufen, differenz, key) => {
  const rows = [2024, 2025].flatMap((year) => daily(`${year}-05-01`, times(12, rated(5, 5))));
  const comparison = { ...saisonvergleich(rows, 2025, TODAY), stufen, differenz };
  expect(keys(saisonErzaehlung(rows, comparison, german).saetze)).toContain(key);
});

test("of last year as many matches are told as in the numbers beside it", () => {
  // Thirteen rows a year, but the walkover is not counted, hence the 12 in the text.
  const rows = [2024, 2025].flatMap((year) => daily(`${year}-05-01`, [...times(12, rated(5, 5)), walkover]));
  expect(tell(rows).saetze.map(({ text }) => text.replaceAll("\u00a0", " "))).toContainEqual(
    expect.stringMatching(/^Im ganzen Vorjahr waren es 12 Partien und die Note/),
  );
});

test("a report has its share of every block and ends with what it is measured against", () => {
  const rows = [2024, 2025].flatMap((year) =>
    daily(`${year}-05-01`, times(5, [rated(5, 5.4), rated(5, 4.9), rated(5, 5.1, false)]).flat()),
  );
  const { saetze, auswahl } = tell(rows);
  const blocks = auswahl.map(({ block }) => block);
  expect(auswahl).toHaveLength(7);
  expect(blocks.filter((block) => block === "einstieg")).toHaveLength(1);
  expect(blocks.filter((block) => block === "einordnung").length).toBeLessThanOrEqual(2);
  expect(keys(auswahl).at(-1)).toBe("saison.bezug");
  // With room for three, the closing sentence is taken first, then the opening and one grade
  // sentence, so the moments get no turn.
  expect(auswaehlen(saetze, 3).map(({ block }) => block)).toEqual(["einstieg", "note", "einordnung"]);

  const shown = saetze.filter(({ block }) => block === "momente").map(({ text }) => ` ${text} `);
  const rest = berichtOhneWiederholung({ saetze } as SeasonNarrative, shown, 7, ["saison.bezug"]);
  expect(rest.saetze).toHaveLength(saetze.length - shown.length - 1);
  expect(rest.auswahl.some(({ block }) => block === "momente")).toBe(false);
});

test("an opening about win quality bars the axes that tell the same", () => {
  const sentence = (block: string, gewicht: number, achse?: string) =>
    ({ block, gewicht, achse, schluessel: `${block} ${achse}` }) as unknown as SeasonSentence;
  // The heavier 67 and 60 are passed over because their axes may not stand beside `siegqualitaet`;
  // weight decides among those left.
  const chosen = auswaehlen([
    sentence("einstieg", 100, "siegqualitaet"),
    sentence("note", 67, "fortschritt"),
    sentence("note", 60, "ausbeute"),
    sentence("note", 55, "kaliber"),
  ]);
  expect(chosen.map(({ achse }) => achse)).toEqual(["siegqualitaet", "kaliber"]);
});

test("beside the grade stands an award or a moment, and the shared card names a match once", () => {
  const turned = { ...rated(5, 4.9), ergebnis: "4:6 6:4 6:4" };
  const rows = [...daily("2025-05-01", [turned, {}, lost]), played("2025-06-01", lost)];
  const story = tell(rows);
  expect(story.momente.map(({ key }) => key)).toEqual(["comeback", "besterSieg", "besterMonat"]);
  const { jetzt } = saisonvergleich(rows, 2025, TODAY);
  // The comeback and the best win are the same match, so the one placed first stays. A month names
  // no match and is kept.
  expect(teilkarte(story, jetzt)).toMatchObject({
    jahr: 2025,
    momente: [{ key: "comeback" }, { key: "besterMonat" }],
    bilanz: { siege: 2, niederlagen: 2 },
  });
  // Without the clamp to 0, a limit of -1 would cut off just the last moment.
  expect(teilkarte(story, jetzt, -1).momente).toEqual([]);

  expect(begleiter(story)).toMatchObject({ art: "auszeichnung", auszeichnung: { key: "bezwinger" } });
  const withoutAwards = { ...story, auszeichnungen: [] };
  const companion = begleiter(withoutAwards);
  expect(companion).toMatchObject({ art: "moment", moment: { key: "comeback" } });
  expect(regalMomente(withoutAwards, companion)).toHaveLength(2);
  expect(begleiter({ ...withoutAwards, momente: [] })).toBeNull();
});

test("the rating curve knows its best and its worst day", () => {
  const course = (...itns: number[]) => ({
    punkte: itns.map((itn, i) => ({ date: `2025-05-0${i + 1}T10:00`, itn, delta: null, tournament: null })),
  });
  // The lowest ITN is the best. The next whole number below 5.95 is 5, which is 0.95 away, and the
  // best of 5.9 has not been under it.
  expect(saisonWertung(course(6.2, 5.9, 5.95))).toMatchObject({
    beste: { itn: 5.9, datum: "2025-05-02" },
    schlechteste: { itn: 6.2 },
    chart: { aktuell: 5.95, meilenstein: { zone: 4, abstand: 0.95, zurueck: false } },
  });
  expect([
    saisonWertung(course(6.2)),
    saisonWertung(course(Number.NaN, Number.NaN)),
    saisonWertung(null),
  ]).toEqual([null, null, null]);
});
