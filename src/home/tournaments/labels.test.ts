/*
 * Checks the German texts for dates, months, federations and competitions against fixed examples.
 * The month names go in as one comma-separated string, and String formats the numbers, so the ITN
 * bounds show a dot here.
 */
import { expect, test } from "vitest";
import { bewerbsZusammenfassung, datumsKopf, monatsKopf, verbandSchluessel } from "./labels";

/**
 * The space before "Mai" has to be trimmed away, or "3. Mai" would come out with two spaces.
 */
const MONATE = "Jänner,Februar,März,April, Mai,Juni,Juli,August,September,Oktober,November,Dezember";

// A month of 13 or a missing start gives null even though the end is valid, while a missing end
// falls back to the start.
test.each([
  ["2025-05-03", "2025-05-03", "3. Mai"],
  ["2025-05-03T23:30:00+02:00", null, "3. Mai"],
  ["2025-05-03", "2025-05-05", "3.–5. Mai"],
  ["2025-04-30", "2025-05-02", "30. April – 2. Mai"],
  ["2025-12-30", "2026-01-02", "30. Dezember 2025 – 2. Jänner 2026"],
  ["2025-13-01", "2025-05-02", null],
  [null, "2025-05-02", null],
])("%s to %s reads %s", (von, bis, expected) => {
  expect(datumsKopf(von, bis, MONATE)).toBe(expected);
});

test("a month without a name is none", () => {
  expect(monatsKopf("2025-01", MONATE)).toBe("Jänner 2025");
  expect(monatsKopf("2025-13", MONATE)).toBeNull();
  expect(monatsKopf("none", MONATE)).toBeNull();
});

test("regional federations are known by each of their spellings", () => {
  expect([" nötv ", "NOETV", "ÖTV", "constructor", null].map(verbandSchluessel)).toEqual([
    "noetv",
    "noetv",
    null,
    null,
    null,
  ]);
});

const words = {
  einzel: "Einzel",
  doppel: "Doppel",
  beide: "Einzel & Doppel",
  band: (von: string, bis: string) => `ITN ${von}–${bis}`,
};
const bewerb = (name: string, from: number | null = null, to: number | null = null) => ({
  name,
  fed_rank_from: from,
  fed_rank_to: to,
});

// In the first case the band runs from the lowest to the highest of 6, 3.5, 6 and 8.5; "Herren B"
// has one bound alone and adds nothing. A mix of singles and doubles shows no band.
test.each([
  [[bewerb("Herren", 6, 3.5), bewerb("Damen", 6, 8.5), bewerb("Herren B", 1)], "Einzel · ITN 3.5–8.5"],
  [[bewerb("Herren", 3, 6), bewerb("Mixed", 3, 6)], "Einzel & Doppel"],
  [[bewerb("Herren Doppel"), bewerb("Women's Doubles")], "Doppel"],
  [[], null],
])("competitions in a few words: %o", (bewerbe, expected) => {
  expect(bewerbsZusammenfassung(bewerbe, words, String)).toBe(expected);
});
