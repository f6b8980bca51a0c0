/*
 * Checks the seed list functions as plain calls without a backend: typed days, the choice between
 * both stored forms, and the order and number of entries.
 */
import { expect, test } from "vitest";
import { decodeSeedEnvelope, encodeSeedEnvelope, parseSeedDate } from "./seed-list";

test.each([
  [" 1.2.2024 ", "2024-02-01"],
  ["01/02/2024", "2024-02-01"],
  ["2024-2-1", "2024-02-01"],
  ["29.2.2024", "2024-02-29"],
  ["29.2.2023", null],
  ["1.13.2024", null],
  ["2024", null],
  ["", null],
])("typed day %j", (text, day) => expect(parseSeedDate(text)).toBe(day));

test("both forms of the lists are read, the fuller one first", () => {
  expect(decodeSeedEnvelope({ singles: [100, 200], singles_v2: [] }).singles).toEqual([
    { points: 100 },
    { points: 200 },
  ]);
  // The filled second form wins, so the 1 is ignored. The impossible day costs the entry its date
  // only.
  const full = { singles: [1], singles_v2: [{ points: 300, name: " Graz ", date: "2024-02-30" }] };
  expect(decodeSeedEnvelope(full).singles).toEqual([{ points: 300, name: "Graz" }]);
});

test("the newest four remain, and survive a round trip", () => {
  // Points equal the year, so they reveal the order; 2020 is the fifth and drops out.
  const singles_v2 = ["2020", "2024", "2022", "2021", "2023"].map((year) => ({
    points: Number(year),
    date: `${year}-05-01`,
  }));
  const ledger = decodeSeedEnvelope({ singles_v2 });
  expect(ledger.singles.map(({ points }) => points)).toEqual([2024, 2023, 2022, 2021]);
  expect(decodeSeedEnvelope(encodeSeedEnvelope(ledger))).toEqual(ledger);
});

// Negative points and points given as text are dropped like any other unusable value.
test.each([null, undefined, "x", 5, [], { singles: "x", doubles_v2: [null, -1, "a", { points: "5" }] }])(
  "nothing is read from %j",
  (stored) => expect(decodeSeedEnvelope(stored)).toEqual({ singles: [], doubles: [] }),
);
