/*
 * Pins down how draw matches are sorted, folded by year and month, and counted for the head of a
 * dossier, and which ranking row belongs to a discipline.
 */
import { expect, test } from "vitest";
import type { GltaDrawMatchRow } from "@/federation/types";
import {
  gltaDossierKennzahlen,
  gltaPartie,
  jahresFaltung,
  neuesteZuerst,
  rankingZeileFuer,
} from "./glta-figures";

/**
 * `won` as null stands for an undecided match. `fields` is spread last, so it can replace the
 * round or a whole side.
 */
const match = (
  played_on: string | null,
  won: boolean | null = true,
  fields: Partial<GltaDrawMatchRow> = {},
) => {
  const row = { tournament_guid: "t", draw_no: 1, round: 1, match_idx: 0, played_on, ...fields };
  const sides = { side_top: { names: ["Anna"] }, side_bottom: { names: ["Eva"] } };
  return gltaPartie(
    { ...sides, ...row } as GltaDrawMatchRow,
    { won: won === true, decided: won !== null },
    null,
  );
};

test("undated matches come last, later rounds first", () => {
  const matches = [
    match(null),
    match("2025-05-03"),
    match("2025-05-03", true, { round: 2 }),
    match("2025-05-04"),
  ];
  expect(neuesteZuerst(matches).map(({ datum, m }) => `${datum} ${m.round}`)).toEqual([
    "2025-05-04 1",
    "2025-05-03 2",
    "2025-05-03 1",
    "null 1",
  ]);
});

test("behind the newest matches the others are folded by year, a long one by month", () => {
  // The first ten indices fall in May and the next ten in April, so twenty matches give two
  // months.
  const day = (year: number, i: number) =>
    `${year}-${i < 10 ? "05" : "04"}-${String((i % 10) + 1).padStart(2, "0")}`;
  const several = (year: number, count: number) =>
    Array.from({ length: count }, (_, i) => match(day(year, i)));
  // Of the seven matches of 2024 five are the newest and two remain, so that year is a
  // continuation. All twenty of 2023 remain, which is enough to split them by month.
  const { letzte, jahre } = jahresFaltung([...several(2023, 20), ...several(2024, 7)], "einzel");
  expect(letzte).toHaveLength(5);
  expect(
    jahre.map(({ jahr, zeilen, anschluss, monate }) => [jahr, zeilen.length, anschluss, monate?.length]),
  ).toEqual([
    ["2024", 2, true, undefined],
    ["2023", 20, false, 2],
  ]);
});

test("the head counts this year's decided matches", () => {
  const doubles = { side_top: { names: ["Anna", "Mia"] } };
  const partien = [
    match("2025-05-03"),
    match("2025-05-04", false),
    match("2025-05-05", null),
    match("2025-05-06", true, doubles),
    match("2024-05-03"),
  ];
  // The singles of 2025 are one win and one loss, hence 50; the undecided match counts nowhere.
  // `letzte` is not bound to the year and so reaches back to the win of 2024.
  expect(gltaDossierKennzahlen({ partien, heute: "2025-06-01" })).toMatchObject({
    jahr: "2025",
    quote: 50,
    letzte: [false, true, true],
    quoteDoppel: 100,
  });
  expect(gltaDossierKennzahlen({ partien: [], heute: "2025-06-01", laedt: true })).toEqual({ art: "laedt" });
});

// The label of the first row also contains "Doubles", yet the search has to pass over it.
test("a mixed ranking is neither singles nor doubles", () => {
  const rows = ["Mixed Doubles", "Doubles"].map((category_label) => ({ category_label }));
  expect(rankingZeileFuer(rows, "doppel")).toBe(rows[1]);
  expect(rankingZeileFuer(rows, "einzel")).toBeNull();
});
