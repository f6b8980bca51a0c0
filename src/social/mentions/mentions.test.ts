/*
 * Pins down how mentions keep their positions while a text is typed, changed, trimmed or cut. The
 * cases use a short form for mentions, so that a row shows only person and position.
 */
import { describe, expect, it } from "vitest";
import {
  einsetzen,
  fragmentAmCursor,
  type Mention,
  nachTrim,
  segmente,
  verankere,
  vorschlaege,
  withoutStart,
} from "./mentions";

/**
 * One name is the start of another, so both can fit at the same "@". An id that is missing here
 * gets the length 4 in the short form.
 */
const NAMES = new Map([
  ["a", "Anna"],
  ["b", "Anna Berger"],
  ["l", "Lisa"],
]);

/** Mentions in short: "a3" is person a at position 3. */
const at = (...short: string[]): Mention[] =>
  short.map((one) => ({ p: one[0]!, i: Number(one.slice(1)), n: 1 + (NAMES.get(one[0]!)?.length ?? 3) }));

describe("after the text was changed", () => {
  it.each<[string, string, string[], string[]]>([
    ["a mention moves with its name", "Hi, @Anna!", ["a0"], ["a4"]],
    ["one of two for the same person goes with its name", "@Anna", ["a0", "a6"], ["a0"]],
    ["each finds a place of its own", "und @Anna @Anna", ["a0", "a6"], ["a4", "a10"]],
    ["a longer word is another name", "@Annabell @Anna", ["a1"], ["a10"]],
    ["what follows may be an emoji", "@Anna🎾", ["a2"], ["a0"]],
    ["the first of two that overlap stays", "@Anna Berger", ["b0", "a0"], ["b0"]],
    ["somebody unknown is dropped", "@Max", ["x0"], []],
  ])("%s", (_, text, before, after) => {
    expect(verankere(text, at(...before), NAMES)).toEqual(at(...after));
  });
});

describe("while typing", () => {
  it.each([
    ["@", 1, { start: 0, term: "" }],
    ["Danke @An", 9, { start: 6, term: "An" }],
    ["@Anna Ber", 9, { start: 0, term: "Anna Ber" }],
    ["@Anna Ber ger", 13, null],
    ["@Anna\nBer", 9, null],
    ["anna@example", 12, null],
    ["Danke @An", 3, null],
    ["@", 0, null],
  ])("%j at %i asks for %j", (text, cursor, fragment) => {
    expect(fragmentAmCursor(text, cursor)).toEqual(fragment);
  });

  it("offers people by any part of their name, and puts a chosen one in", () => {
    const people = ["Jörg Maier", "Anna", "Georg"].map((name) => ({ id: name, name }));
    expect(vorschlaege(people, "org").map(({ name }) => name)).toEqual(["Jörg Maier", "Georg"]);
    expect(vorschlaege(people, "", 2)).toHaveLength(2);
    // The mention starts at 4 and is 11 long, so the cursor lands at 4 + 11 + 1 = 16, behind the
    // added space.
    expect(einsetzen("Mit @An!", { start: 4, term: "An" }, "Anna Maier")).toEqual({
      text: "Mit @Anna Maier !",
      mention: { i: 4, n: 11 },
      cursor: 16,
    });
  });
});

it("cuts a text at its mentions and passes over those that do not fit", () => {
  // Brackets mark the parts that carry a profile id. Both a4 and b4 start at 4; a4 comes first in
  // the list and wins, since b4 then starts before position 9. a99 and a-1 lie outside the text.
  const cut = (text: string, mentions: Mention[]) =>
    segmente(text, mentions).map((part) => (part.profileId ? `[${part.text}]` : part.text));
  expect(cut("Mit @Anna Berger, @Lisa", at("l18", "a4", "b4", "a99", "a-1"))).toEqual([
    "Mit ",
    "[@Anna]",
    " Berger, ",
    "[@Lisa]",
  ]);
  expect(cut("", at("a0"))).toEqual([]);
});

it("keeps mentions right when blanks around the text go", () => {
  // Two blanks go in front, so a2 moves to 0. l6 would move to 4 and end at 9, past the 5 units
  // that are left.
  expect(nachTrim("  @Anna ", at("a2", "l6"))).toEqual({ text: "@Anna", mentions: at("a0") });
  expect(nachTrim(" \n", at("a0"))).toEqual({ text: "", mentions: [] });
});

it("keeps mentions right when the start of a text goes, and when it was changed and stays", () => {
  const typed = { text: "Danke, @Anna! @Lisa", mentions: at("a7", "l14") };
  // The start is 13 units long: Lisa moves from 14 to 1, and Anna would fall to -6 and is dropped.
  expect(withoutStart(typed, "Danke, @Anna!")).toEqual({ text: " @Lisa", mentions: at("l1") });
  expect(withoutStart(typed, "Dank, @Anna!")).toEqual(typed);
});
