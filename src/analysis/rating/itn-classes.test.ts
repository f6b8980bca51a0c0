/*
 * Checks the classes by opponents' rating, the limit derived from them, and the choice between one
 * year and the last two. The current time is passed in wherever a window depends on it, so results
 * do not change with the day of the run. Boundary values are tested from both sides.
 */
import { expect, test } from "vitest";
import type { OetvMatchRow } from "@/federation/types";
import {
  itnKlassen,
  kippstelle,
  kippVergleich,
  klassenFenster,
  messungen,
  rowsInWindow,
  zweiJahreZurueck,
} from "./itn-classes";

/** Matches against one rating, the first ones won. */
const against = (opponent_itn: number, played: number, won: number, played_on = "2025-05-01") =>
  Array.from(
    { length: played },
    (_, i) =>
      ({ opponent_itn, played_on, has_won: i < won, single: true, result: "6:4 6:4" }) as OetvMatchRow,
  );

test("the limit lies where wins and losses are even", () => {
  // The three matches against 9 are one short of a win rate; their class is listed with a null
  // quote but still counts towards the 23 matches.
  const rows = [...against(4.7, 10, 6), ...against(4.2, 10, 3), ...against(9, 3, 0)];
  const { klassen, kippstelle: limit, partien } = itnKlassen(rows, "2025-01-01");
  expect(klassen.map(({ von, quote }) => [von, quote])).toEqual([
    [4, 0.3],
    [4.5, 0.6],
    [9, null],
  ]);
  // Between the class middles 4.25 and 4.75 the rate climbs from 0.3 to 0.6; one half lies two
  // thirds of the way, at about 4.583.
  expect(limit).toBeCloseTo(4.583, 3);
  expect(partien).toBe(23);
  expect(itnKlassen(rows, "2025-05-02").klassen).toEqual([]);
});

test.each([
  [[0.6, 0.3, 0.7], 5],
  [[0.6, 0.7], null],
  [[0.1, 0.2], null],
  [[0.1], null],
])("the limit of win rates %j", (quotes, limit) => {
  // Classes start at 4, 4.5 and 5. For 0.6, 0.3, 0.7 the first pair falls and is skipped; the
  // second crosses one half midway between 4.75 and 5.25, hence 5.
  const klassen = quotes.map((quote, i) => ({ von: 4 + i / 2, quote, siege: 0, niederlagen: 0 }));
  expect(kippstelle(klassen)).toEqual(limit);
});

test("limit and rating are told apart from half an ITN on", () => {
  expect([4.5, 4.51, 5.49, 5.5, null].map((limit) => kippVergleich(limit, 5))).toEqual([
    "unter",
    "deckt",
    "deckt",
    "ueber",
    null,
  ]);
});

test("measurements agree when they lie close together", () => {
  expect(messungen(4.3, 4.45, 4.52)).toMatchObject({ spanne: 0.22, deckt: true });
  // A span of exactly 0.25 no longer agrees.
  expect(messungen(4.3, null, 4.55)).toMatchObject({ spanne: 0.25, deckt: false });
  expect(messungen(4.3, null, null)).toMatchObject({ spanne: null, deckt: null });
});

test("a year that is too thin gives way to the last two years", () => {
  const now = new Date("2026-02-28T12:00:00Z");
  // 2025 has two classes of four matches each, enough for its own picture; 2024 has one and falls
  // back to all 12.
  const rows = [...against(4, 4, 1), ...against(5, 4, 3), ...against(4, 4, 1, "2024-03-01")];
  expect(klassenFenster(rows, "2025", now)).toMatchObject({
    fenster: "jahr",
    jahr: "2025",
    bild: { partien: 8 },
  });
  expect(klassenFenster(rows, "2024", now)).toMatchObject({
    fenster: "zweiJahre",
    jahr: "2024",
    bild: { partien: 12 },
  });
  for (const year of ["2025", "2024", null]) {
    // The list must hold as many matches as the picture counted, whichever window was chosen.
    const shown = klassenFenster(rows, year, now);
    expect(rowsInWindow(rows, shown, now)).toHaveLength(shown.bild.partien);
  }
  expect(klassenFenster(rows, null, now)).toMatchObject({ fenster: "zweiJahre", jahr: null });
  // 2022 has no 29 February, so the date rolls over to 1 March.
  expect(zweiJahreZurueck(new Date("2024-02-29T12:00:00Z"))).toBe("2022-03-01");
});
