/*
 * Compares exact texts for nested, missing and unordered values.
 */
import { expect, test } from "vitest";
import { stableStringify } from "./stable-stringify";

// Keys sort as text: "10" precedes "9", although the object itself lists 9 first.
test.each([
  [{ b: 1, a: [undefined, null, "ä"], c: undefined }, '{"a":[null,null,"ä"],"b":1}'],
  [{ b: { z: 1, Z: 2 }, 10: 0, 9: 0 }, '{"10":0,"9":0,"b":{"Z":2,"z":1}}'],
  [undefined, "null"],
  [new Map(), "{}"],
])("%j becomes %s", (value, text) => {
  expect(stableStringify(value)).toBe(text);
});
