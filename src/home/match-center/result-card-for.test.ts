/*
 * Checks the result card's text and links, and the selection of a discipline and year, with small
 * builders whose defaults describe one won final. Each case overrides just the fields it is about,
 * so the expected text shows the effect of that one difference. The German texts are the real ones
 * from `translate`, which is why non-breaking spaces appear in the expectations.
 */
import { expect, test } from "vitest";
import type { DecidedDrawRow } from "@/federation/finals";
import { ankerSchluessel } from "@/federation/recordings";
import { translate } from "@/i18n/translate";
import { drawLookup } from "@/matches/history/draw-lookup";
import type { MyMatch } from "@/matches/history/my-match";
import { aMyMatch } from "@/matches/history/my-match-builder";
import { type ResultContext, resultCardFor } from "./result-card-for";
import { auswahl } from "./result-selection";

const t: Parameters<typeof resultCardFor>[2] = (key, params) => translate("de", key, params);

const official = (fields: Partial<MyMatch> = {}): MyMatch => aMyMatch({ opponentIds: ["NU2"], ...fields });

const draw = (fields: Partial<DecidedDrawRow> = {}): DecidedDrawRow => ({
  tournamentId: "t",
  matchKey: "d",
  turnier: "MAITURNIER",
  turnierVon: null,
  turnierBis: null,
  roundInfo: "Finale",
  field: "Hauptfeld",
  winnerSide: 1,
  meineSeite: 1,
  tag: "2025-05-03",
  gegner: ["Bérta"],
  spielerJeSeite: 1,
  ...fields,
});

/**
 * Every source starts out empty, so a test passes in only the knowledge that its outcome depends
 * on.
 */
const known = (rows: DecidedDrawRow[] = [], more: Partial<ResultContext> = {}): ResultContext => ({
  ich: { name: "Lena", itn: null },
  nu: "ME",
  auslosung: drawLookup(rows),
  bewegungen: new Map(),
  eigeneVeroeffentlicht: new Set(),
  akteMitPunkten: new Set(),
  ...more,
});

// A draw row only adds its round when it fits the match. With a different day or with "Ida" as the
// opponent it is ignored, and the line falls back to the tournament name, followed by the place if
// there is one.
test.each([
  ["a title", official(), draw(), "Maiturnier · Turniersieg"],
  ["a round", official(), draw({ roundInfo: "1 .R" }), "Maiturnier · 1.\u00a0Runde"],
  ["a consolation final", official(), draw({ field: "B-Bewerb" }), "Maiturnier · B-Bewerb · Finale"],
  ["another day", official({ playedOn: "2025-06-03" }), draw(), "Maiturnier"],
  ["a place", official({ ort: "Graz" }), draw({ gegner: ["Ida"] }), "Maiturnier · Graz"],
  [
    "a GLTA consolation",
    official({ source: "glta", consolation: true, ort: "Mai" }),
    draw(),
    "Maiturnier · Consolation",
  ],
])("the tournament line tells of %s", (_, match, row, line) =>
  expect(resultCardFor(match, known([row]), t).turnier).toBe(line),
);

// A win at 25 % is called a coup, a win at 30 % and a loss at 25 % are not. A present `itn` whose
// `delta` is null reads as not yet rated, while no `itn` at all leaves the footer null.
test.each([
  [{ erwartung: 0.25 }, "Coup · Siegchance 25\u00a0%"],
  [{ erwartung: 0.3 }, "Siegchance 30\u00a0%"],
  [{ erwartung: 0.25, won: false }, "Siegchance 25\u00a0%"],
  [{ itn: { before: 5, delta: null, after: null, discarded: false } }, "noch nicht gewertet"],
  [{}, null],
])("%j reads %s", (fields, text) => expect(resultCardFor(official(fields), known(), t).fuss).toBe(text));

test("the analysis button leads to the own recording, else to the published one", () => {
  const target = (more: Partial<ResultContext>) =>
    resultCardFor(official({ eigeneAkteId: "rec" }), known([draw()], more), t).aufzeichnungZiel;
  expect(target({ akteMitPunkten: new Set(["rec"]) })).toMatchObject({ params: { id: "rec" } });
  const published = new Set([ankerSchluessel("t", "d")]);
  // The recording is found through the draw's anchor ("t", "d"), yet the link carries the key "m",
  // not the draw row's "d".
  expect(target({ eigeneVeroeffentlicht: published })).toMatchObject({ params: { key: "m" } });
  expect(target({})).toBeNull();
});

test("the choices give way to what the list holds", () => {
  const doubles = [
    official({ single: false }),
    official({ single: false, playedOn: "2024-01-01" }),
    official({ single: false, playedOn: "" }),
  ];
  // There are no singles, so "alle" becomes doubles, and 2023 has no match, so the newest year
  // 2025 takes its place. The match without a date adds no year.
  expect(auswahl(doubles, "alle", "2023")).toMatchObject({
    disziplin: "doppel",
    jahr: "2025",
    jahre: ["2025", "2024"],
    matches: [doubles[0]],
  });
  // Singles give way to doubles here too. With all years chosen nothing is filtered by date, so
  // the undated match is the third.
  expect(auswahl(doubles, "einzel", "alle").matches).toHaveLength(3);
});
