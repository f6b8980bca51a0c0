/*
 * Checks how neighbouring names divide the touch room between them, with each name's reach written
 * as "top/bottom" from the upper side down.
 */
import { expect, test } from "vitest";
import { nameReach } from "./name-reach";

const linked = { ziel: "/player" };
const plain = { ziel: null };

test.each([
  ["the only link has the room of a finger", [plain], [linked], "13/13 13/13"],
  ["opponents share the space between them", [linked], [linked], "13/3 3/13"],
  ["so do partners", [plain, linked], [linked, linked], "13/13 13/3 3/2 2/13"],
  [
    "a name without a page leaves its room to the others",
    [linked, plain],
    [plain, linked],
    "13/13 13/13 13/13 13/13",
  ],
])("%s", (_, upper, lower, expected) => {
  // Two links meet at half their gap: 2 px within a side, 3 px between opponents.
  const reach = nameReach(upper, lower, { within: 4, between: 6 });
  // Flattening below would hide a wrong split between the sides.
  expect(reach.map((side) => side.length)).toEqual([upper.length, lower.length]);
  const read = reach.flat().map(({ top, bottom }) => `${top}/${bottom}`);
  expect(read.join(" ")).toBe(expected);
});
