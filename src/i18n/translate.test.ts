/*
 * Pins down how `format` fills plural groups and placeholders, and what `translate` gives back
 * when a key or a language leads to no text.
 */
import { describe, expect, it } from "vitest";
import type { Language } from "./language";
import { format, isTextKey, type TextKey, translate } from "./translate";

describe("format", () => {
  // The count goes through `Number`, so "1" takes the first form like 1. Whatever is not exactly 1
  // takes the second, NaN included.
  it.each([
    [1, "1 Tag"],
    ["1", "1 Tag"],
    [0, "0 Tage"],
    [2.5, "2.5 Tage"],
    ["abc", "NaN Tage"],
  ])("takes the form that fits the count %s", (n, expected) => {
    expect(format("{n, # Tag, # Tage}", { n })).toBe(expected);
  });

  it("leaves a text without params as it is, so that callers can fetch a template", () => {
    expect(format("{n, # Tag, # Tage} {zeit}")).toBe("{n, # Tag, # Tage} {zeit}");
  });

  it("counts 0 for a missing number and keeps a missing placeholder", () => {
    expect(format("{n, # Tag, # Tage} {zeit}", {})).toBe("0 Tage {zeit}");
  });

  // As a plain replacement string "$&" would insert the match itself; a replacer function puts it
  // in literally. The "{b}" that came in as a value is not scanned again.
  it("never reads a value as a pattern", () => {
    expect(format("{a} {b}", { a: "{b}", b: "$&" })).toBe("{b} $&");
  });
});

describe("translate", () => {
  it("fills plural groups of the tables", () => {
    const key = "mm.kader.vorschlaegeUebernehmen";
    expect(translate("de", key, { n: 1 })).toBe("1\u00a0Vorschlag übernehmen");
    expect(translate("en", key, { n: 3 })).toBe("Accept 3\u00a0suggestions");
  });

  // In turn: a key that ends at a group, one that is not there, one that goes on below a text, and
  // one that only the prototype has.
  it.each(["common", "common.gibtEsNicht", "common.next.mehr", "common.constructor"])(
    "gives back the key %s, which names no text",
    (key) => {
      expect(translate("de", key as TextKey)).toBe(key);
      expect(isTextKey(key)).toBe(false);
    },
  );

  it("knows no third language", () => {
    expect(translate("fr" as Language, "common.next")).toBe("common.next");
  });
});
