/*
 * Checks the OETV head figures together with the shared helpers that choose the period, compute
 * rates and describe duels.
 */
import { expect, test } from "vitest";
import type { OetvPlayerMatchRow } from "@/federation/types";
import { dossierZeitraum, duelleZustand, kopfBilanz, siegquote } from "./figures";
import { oetvDossierKennzahlen } from "./oetv-figures";

/**
 * A decided singles match by default; `fields` overrides what a test needs otherwise.
 */
const row = (played_on: string, won: boolean | null, fields: Partial<OetvPlayerMatchRow> = {}) =>
  ({ played_on, won, single: true, result: "6:4 6:4", fed_rank: null, ...fields }) as OetvPlayerMatchRow;

/**
 * The null for doubles wins is counted as 0, which is why four doubles give a rate of 0 and not
 * null.
 */
const overall = { single_count: 10, single_win: 7, double_count: 4, double_win: null };
const heute = "2025-06-01";

test.each([
  [2, 1, 67],
  [1, 1, 50],
  [1, 2, 33],
  [0, 0, null],
])("%i wins and %i losses are %s per cent", (siege, niederlagen, quote) =>
  expect(siegquote({ siege, niederlagen })).toBe(quote),
);

test("walkovers and open matches count nowhere", () => {
  const history = [
    row("2025-05-01", true),
    row("2025-05-02", false, { result: "w.o." }),
    row("2025-05-03", null),
    row("2025-05-04", false),
    row("2025-05-04", true, { single: false }),
    row("2024-05-04", true),
  ];
  // The year has one singles win and one loss. Ten singles less the lost walkover leave nine, and
  // the seven wins stay, so two losses remain. `letzte` runs from newest to oldest and includes
  // 2024.
  expect(oetvDossierKennzahlen({ history, stats: overall, heute })).toMatchObject({
    bilanz: { siege: 1, niederlagen: 1 },
    doppel: { partien: 1 },
    letzte: [false, true, true],
    // One of the federation's ten was the walkover.
    gesamt: { bilanz: { siege: 7, niederlagen: 2 }, quoteDoppel: 0 },
  });
});

test("without matches the federation's own count stands in", () => {
  const figures = (stats: typeof overall | null, nachziehenLaeuft = false) =>
    oetvDossierKennzahlen({ history: [], stats, heute, nachziehenLaeuft }).art;
  expect(figures(overall)).toBe("gesamt");
  // A running fetch takes precedence over the federation's count, so the head does not show
  // figures that may soon be replaced.
  expect(figures(overall, true)).toBe("laedt");
  // Without singles the overall count is dropped, even though four doubles are on record.
  expect(figures({ ...overall, single_count: 0 })).toBe("keine");
});

test("a year without matches gives way to all years, unless the user chose", () => {
  // The only match is from 2024, so the year 2025 exists but is empty. All years show seven of
  // ten, hence 70.
  const figures = oetvDossierKennzahlen({ history: [row("2024-05-01", true)], stats: overall, heute });
  expect([dossierZeitraum(figures, null), dossierZeitraum(figures, "jahr")]).toEqual(["gesamt", "jahr"]);
  expect(kopfBilanz(figures, "gesamt")).toMatchObject({ jahr: null, quote: 70 });
  expect(kopfBilanz(figures, "jahr")).toMatchObject({ jahr: "2025", quote: null });
});

// The user's own count never replaces the official one: without `amtlich` the state stays unknown,
// and a local 0:0 becomes null.
test.each([
  [{ verknuepft: false, fehler: false }, { art: "aus" }],
  [
    { verknuepft: true, fehler: false, lokal: { wins: 2, losses: 1 } },
    { art: "unbekannt", grund: "laedt", selbstGezaehlt: { wins: 2, losses: 1 } },
  ],
  [
    { verknuepft: true, fehler: true },
    { art: "unbekannt", grund: "fehler" },
  ],
  [
    { verknuepft: true, fehler: false, amtlich: { wins: 0, losses: 0 }, lokal: { wins: 0, losses: 0 } },
    { art: "keine", selbstGezaehlt: null },
  ],
  [
    { verknuepft: true, fehler: false, amtlich: { wins: 2, losses: 1 } },
    { art: "bilanz", gespielt: 3 },
  ],
])("duels given %o are %o", (known, state) => expect(duelleZustand(known)).toMatchObject(state));
