/*
 * Checks the rules for a draw match's state, whether it can be recorded, how its result reads from
 * either side, and which side is the user's.
 */
import { expect, test } from "vitest";
import type { OetvDrawMatchRow } from "@/federation/types";
import { eigeneSeiteItn, itnBeendetSicht, itnStartbar, kartenZustandItn } from "./match-state";

/**
 * An open match on 3 May: 20:30 UTC is 22:30 in Vienna, still the same day.
 */
const row = (more: Partial<OetvDrawMatchRow> = {}) =>
  ({
    side1_names: ["Eva Huber"],
    side2_names: ["Ida Egger"],
    side2_ids: ["NU2"],
    winner_side: null,
    result: null,
    scheduled: "2024-05-03T20:30:00Z",
    ...more,
  }) as OetvDrawMatchRow;

// A blank result without a winner does not finish a match, whereas a winner outweighs a running
// recording.
test.each([
  [{}, false, "geplant"],
  [{}, true, "laufend"],
  [{ winner_side: 1 }, true, "beendet"],
  [{ result: " " }, true, "laufend"],
  [{ winner_side: 2, result: "w.o." }, false, "wo"],
  [{ winner_side: 2, result: "6:1 2:0 ret." }, false, "retired"],
] as const)("a match with %j, recorded now: %j, is %s", (result, isLive, state) => {
  expect(kartenZustandItn(row(result), isLive)).toBe(state);
});

test("only an open match of known players whose tournament goes on can be recorded", () => {
  expect(itnStartbar(row(), "2024-05-03")).toBe(true);
  // Without a tournament end, the match's own day decides.
  expect(itnStartbar(row(), "2024-05-04")).toBe(false);
  expect(itnStartbar(row(), "2024-05-04", "2024-05-04")).toBe(true);
  expect(itnStartbar(row(), "2024-05-05", "2024-05-04")).toBe(false);
  // A match without a time is taken as today's, so it is never past.
  expect(itnStartbar(row({ scheduled: null }), "2024-05-04")).toBe(true);
  expect(itnStartbar(row({ result: "6:4 6:4" }), "2024-05-03")).toBe(false);
  expect(itnStartbar(row({ side1_names: ["N.N."] }), "2024-05-03")).toBe(false);
});

test("the result is told from the upper side", () => {
  const result = { winner_side: 2, result: "6:4 6:7(5) [8:10]" } as const;
  // Side 2 on top turns 6:4 into 4:6; the tiebreak points in brackets are dropped.
  expect(itnBeendetSicht(result, 2)).toEqual({
    saetze: { oben: ["4", "7", "10"], unten: ["6", "6", "8"] },
    sieger: "oben",
  });
  expect(itnBeendetSicht(result, 1).sieger).toBe("unten");
  expect(itnBeendetSicht({ winner_side: 1, result: "w.o." }, 1).sieger).toBeNull();
});

test("the own side is the one with the own number", () => {
  expect(eigeneSeiteItn(row(), " NU2 ")).toBe(2);
  expect(eigeneSeiteItn(row(), "")).toBeNull();
});
