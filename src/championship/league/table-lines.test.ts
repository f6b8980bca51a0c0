/*
 * Checks how marks on table rows are read and where dividing lines fall between neighbours.
 */
import { expect, test } from "vitest";
import { linienArt, linieZwischen } from "./table-lines";

// "sunrise" must not match: "rise" counts at the start or after an underscore.
test.each([
  ["rise", "aufstieg"],
  ["possible_rise", "aufstieg"],
  ["Promotion play-off", "aufstieg"],
  [" FALL ", "abstieg"],
  ["sure_relegation", "abstieg"],
  ["none", null],
  ["sunrise", null],
  ["", null],
  [null, null],
])("the mark %s", (state, kind) => expect(linienArt(state)).toBe(kind));

test("lines stand where going up ends and going down begins", () => {
  const table = ["rise", "rise", null, null, "fall", "fall"];
  expect(table.slice(1).map((state, i) => linieZwischen(table[i], state))).toEqual([
    null,
    "aufstieg",
    null,
    "abstieg",
    null,
  ]);
  // Both lines would fall here; the one for going up wins.
  expect(linieZwischen("rise", "fall")).toBe("aufstieg");
});
