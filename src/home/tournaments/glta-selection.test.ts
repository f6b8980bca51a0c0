/*
 * Checks how tournament rows are filtered, cut into calendar months and ordered as a watch list,
 * using shared rows and a fixed today of 2025-05-10. The rows are listed by rising date with the
 * undated one last, and the calendar test relies on that, because its newest-first result is the
 * same order reversed.
 */
import { expect, test } from "vitest";
import { continentOf } from "@/federation/glta/countries";
import type { GltaTournamentRow } from "@/federation/types";
import { type GltaSelection, gemerkteGltaTurniere, gltaAuswahl, gltaCalendarSlice } from "./glta-selection";

/**
 * An omitted date_to copies date_from, while an explicit null stays null, which gives "june" a
 * start without an end.
 */
const row = (guid: string, date_from: string | null, date_to = date_from, more = {}) =>
  ({ guid, title: guid, city: null, country: "Austria", date_from, date_to, ...more }) as GltaTournamentRow;
const guids = (rows: readonly GltaTournamentRow[]) => rows.map(({ guid }) => guid);

const rows = [
  row("old", "2024-05-01"),
  row("winter", "2025-01-20"),
  row("running", "2025-05-08", "2025-05-10", { country: "Japan", city: "Ōsaka  Süd" }),
  row("june", "2025-06-01", null, { country: "Brazil" }),
  row("open", null),
];
const all: GltaSelection = {
  zeit: "alle",
  kontinent: "alle",
  suche: "",
  heute: "2025-05-10",
  kontinentVon: continentOf,
};

// "running" ends on the very day used as today and still counts as coming: a tournament is over
// once its end lies before today.
test.each([
  [{}, ["old", "winter", "running", "june", "open"]],
  [{ zeit: "demnaechst" }, ["running", "june", "open"]],
  [{ zeit: "vergangen" }, ["old", "winter"]],
  [{ kontinent: "other" }, ["june"]],
  [{ kontinent: "asia" }, ["running"]],
  [{ suche: " osaka sud" }, ["running"]],
] as [Partial<GltaSelection>, string[]][])("the selection %o", (choice, expected) => {
  expect(guids(gltaAuswahl(rows, { ...all, ...choice }))).toEqual(expected);
});

test("past months come newest first, and a month without a year is that month of every year", () => {
  const slice = gltaCalendarSlice(rows, { year: null, month: 5, descending: true });
  // The choice of month 5 narrows the groups but not the months on offer, so 6 and 1 remain.
  expect(slice).toMatchObject({ years: [2025, 2024], months: [6, 5, 1] });
  expect(slice.groups.map(({ monat, zeilen }) => [monat, guids(zeilen)])).toEqual([
    ["2025-05", ["running"]],
    ["2024-05", ["old"]],
  ]);
  expect(gltaCalendarSlice(rows, { year: 2025, month: null, descending: false }).months).toEqual([1, 5, 6]);
  expect(
    gltaCalendarSlice([row("open", null)], { year: null, month: null, descending: false }).groups,
  ).toEqual([{ key: "none", monat: "none", zeilen: [row("open", null)] }]);
});

test("the watch list shows what comes next, then what is over", () => {
  // "gone" matches no row and drops out, and the order of this list has no effect on the result.
  const watched = ["winter", "open", "gone", "june", "old", "running"];
  expect(guids(gemerkteGltaTurniere(rows, watched, "2025-05-10"))).toEqual([
    "running",
    "june",
    "open",
    "winter",
    "old",
  ]);
});
