/*
 * Pins down, table by table, how the three chips `oetv`, `glta` and `fun` become a world, a match
 * filter and a record line. Scopes are written as short strings, so a row such as "gf" reads as
 * GLTA and fun on, ÖTV off. The functions under test take plain values and keep no state, so the
 * cases need no setup and may run in any order.
 */
import { describe, expect, test } from "vitest";
import type { StatScope } from "../types";
import {
  funZaehlt,
  geltenderScope,
  nachKennzahl,
  scopeFuerWelt,
  sichtbarerScope,
  toMatchScope,
  weltenIn,
  weltVon,
  weltZeile,
  zaehltLokal,
  zusammenfassung,
} from "./stat-scope";

/** Written as the chips that are on: "of" is ÖTV and fun matches. */
const scope = (chips: string): StatScope => ({
  oetv: chips.includes("o"),
  glta: chips.includes("g"),
  fun: chips.includes("f"),
});

describe("what a choice of sources means", () => {
  test.each([
    ["", "leer", "itn", false],
    ["ogf", "alle", "itn", true],
    ["og", "verband", "itn", false],
    ["of", "gemischt", "itn", true],
    ["gf", "gemischt", "glta", false],
    ["f", "nurFun", "itn", true],
  ])("%s: %s, world %s, fun counts %s", (chips, summary, world, fun) => {
    const chosen = scope(chips);
    expect([zusammenfassung(chosen), weltVon(chosen), funZaehlt(chosen)]).toEqual([summary, world, fun]);
  });

  // The row "gf" loses the kind "fun" because its world is GLTA. The rows without "o" and "g"
  // expect no `localRatingSystems` key.
  test.each([
    ["gf", { sources: ["glta", "local"], kinds: ["itn"], localRatingSystems: ["glta"] }],
    ["f", { sources: ["local"], kinds: ["fun"] }],
    ["", { sources: [], kinds: [] }],
    [
      "ogf",
      { sources: ["oetv", "glta", "local"], kinds: ["itn", "fun"], localRatingSystems: ["itn", "glta"] },
    ],
  ])("%s keeps %o", (chips, kept) => expect(toMatchScope(scope(chips))).toEqual(kept));

  test("own matches count by their rating system, fun matches by their kind", () => {
    // The default rating system is "itn", so the same rated match passes in the next line, where
    // the third argument is left out.
    expect(zaehltLokal(scope("o"), "itn", "glta")).toBe(false);
    expect(zaehltLokal(scope("o"), "itn")).toBe(true);
    expect(zaehltLokal(scope("of"), "fun", "glta")).toBe(true);
    expect(zaehltLokal(scope("gf"), "fun")).toBe(false);
  });
});

// Only an explicit `false` removes a chip. With `{}` nothing is known, so "gf" keeps "g" and loses
// "f" merely because the GLTA world counts no fun matches.
test.each([
  ["ogf", { glta: false }, "of"],
  ["gf", {}, "g"],
  ["of", { oetv: false, fun: false }, ""],
])("of %s with %o the figures name %s", (chips, present, named) =>
  expect(sichtbarerScope(scope(chips), present)).toEqual(scope(named)),
);

describe("one world at a time", () => {
  test.each([
    ["ogf", { oetv: false, glta: true }, "gf"],
    ["ogf", { oetv: false, glta: false }, "of"],
    ["g", { oetv: true, glta: false }, "o"],
    ["g", undefined, "g"],
  ])("%s with %o applies as %s", (chips, present, applied) =>
    expect(geltenderScope(scope(chips), present)).toEqual(scope(applied)),
  );

  test("a screen's world wins over what is present", () => {
    // Without `activeWorld` the missing GLTA matches would switch this scope to the ITN world and
    // give "of".
    const pinned: StatScope = { ...scopeFuerWelt("glta", true), activeWorld: "glta" };
    expect(geltenderScope(pinned, { oetv: true, glta: false })).toEqual(scope("gf"));
  });

  test("a record line needs matches of its world", () => {
    expect(weltZeile(scope("ogf"), scope("gf"))).toBe("nurEigene");
    expect(weltZeile(scope("gf"), scope("of"))).toBe("leer");
    expect(weltZeile(scope("g"), scope("g"))).toBe("glta");
  });

  test("an unread source may hold matches", () => {
    // A fun match does not make its world present, even though it names a rating system. The bare
    // local match below counts as rated in "itn", which gives "o", and the unread GLTA source adds
    // "g".
    expect(weltenIn([{ source: "local", kind: "fun", ratingSystem: "itn" }])).toEqual(scope("f"));
    expect(weltenIn([{ source: "local" }], false, { glta: true })).toEqual(scope("og"));
  });
});

// "toString" stands for names that each plain object inherits; a lookup that accepted those would
// not tell them from table entries.
test("a figure that no table names counts everything", () => {
  expect([nachKennzahl("bilanz", 1, 2), nachKennzahl("toString", 1, 2)]).toEqual([1, 2]);
});
