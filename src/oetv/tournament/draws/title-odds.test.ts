/*
 * Covers the title chances from merging pairs and choosing the change to tell, up to storing them
 * between two looks. The last two tests write to the real key-value module under one shared key,
 * each with field names of its own.
 */
import { expect, test } from "vitest";
import type { PlayerModelProfile } from "@/federation/rating/profiles";
import type { OetvDrawMatchRow } from "@/federation/types";
import { keyValue } from "@/platform/key-value";
import { letzterStand, merkeStand } from "./odds-history";
import { startLook } from "./title-look";
import { biggestChange, mergePairs } from "./title-odds";

const odds = (id: string, titel: number, more = {}) => ({
  id,
  name: id,
  itn: 5 as number | null,
  formBekannt: true,
  vf: 1,
  hf: titel,
  titel,
  ...more,
});

test("a pair is one row with the better of its players' chances", () => {
  const partner = new Map([
    ["b", "a"],
    ["a", "b"],
  ]);
  // The pair takes the better value of each round, 0.6 from a and 0.4 from b, and the mean rating
  // of 4 and 5. Its id is sorted, but its name starts with b, whose row comes first.
  const rows = [odds("b", 0.4, { itn: 4 }), odds("c", 0.3), odds("a", 0.2, { hf: 0.6 })];
  expect(mergePairs(rows, partner, (id) => id.toUpperCase())).toEqual([
    { id: "a|b", name: "B / A", itn: 4.5, formBekannt: false, vf: 1, hf: 0.6, titel: 0.4 },
    odds("c", 0.3),
  ]);
});

test("only a change worth telling is told, the biggest one", () => {
  // The change of a is 0.01 and too small, that of b is 0.06. An id without a row, such as gone,
  // is passed over.
  const before = { a: 0.3, b: 0.1, gone: 0.9 };
  expect(biggestChange([odds("a", 0.31), odds("b", 0.04)], before)).toEqual({
    name: "b",
    von: 0.1,
    nach: 0.04,
  });
  expect(biggestChange([odds("a", 0.31), odds("b", 0.11)], before)).toBeNull();
  expect(biggestChange([odds("a", 0.9)], null)).toBeNull();
});

test("the history keeps the fields that were looked at last, also when several are saved at once", async () => {
  // Valid JSON of the wrong shape must count as an empty history.
  await keyValue.set("draw_odds_verlauf", "[1]");
  expect(await letzterStand("f0")).toBeNull();
  await merkeStand("f0", { a: 1 });
  // Gives f0 an earlier time than the others, so that it is the one dropped when 31 fields meet
  // the limit of 30.
  await new Promise((resolve) => setTimeout(resolve, 5));
  await Promise.all(Array.from({ length: 30 }, (_, i) => merkeStand(`f${i + 1}`, { a: i })));
  expect(await letzterStand("f0")).toBeNull();
  expect(await letzterStand("f1")).toEqual({ a: 0 });
  expect(await letzterStand("f30")).toEqual({ a: 29 });
});

test("a look leaves the chances for the next one, once ratings and form are known", async () => {
  const final = (winner_side: 1 | null = null) =>
    [
      {
        match_key: "final",
        round_info: "Finale",
        match_nr: 1,
        field: "Hauptfeld",
        side1_ids: ["a"],
        side1_names: ["a"],
        side2_ids: ["b"],
        side2_names: ["b"],
        winner_side,
      },
    ] as OetvDrawMatchRow[];
  const form = { wert: 0.1, fg: 0.1 } as PlayerModelProfile["form"];
  const known = {
    wertungen: new Map([
      ["a", 5],
      ["b", 5],
    ]),
    nameJeId: new Map(),
    profile: new Map([["a", { form, doppel: { dform: 0 }, birthyear: null } as PlayerModelProfile]]),
    wertungenBereit: true,
    isComplete: true,
  };
  // The stored chances are read here, once, so this look finds none to compare with, even after it
  // has saved its own.
  const look = startLook("final");
  expect(await look(final(), { ...known, profile: new Map(), wertungenBereit: false })).toBeNull();
  // Without complete data the rows are still returned, but nothing is stored.
  expect((await look(final(), { ...known, isComplete: false }))?.rows).toHaveLength(2);
  expect(await letzterStand("final")).toBeNull();
  expect(await look(final(), known)).toMatchObject({ change: null });
  const first = await letzterStand("final");
  // Both ratings are 5, so only the form of a can move the chance. Chance alone strays by about
  // 0.005 in 10,000 runs, far below 0.05.
  expect(Math.abs(first!.a! - 0.5)).toBeGreaterThan(0.05);

  expect(await startLook("final")(final(1), known)).toMatchObject({
    change: { von: expect.any(Number), nach: expect.any(Number) },
  });
  expect(await letzterStand("final")).toEqual({ a: 1, b: 0 });
});
