/*
 * Runs the club matching over a table of names, one row for each way in which a club can be hit,
 * missed or left undecided.
 */
import { expect, test } from "vitest";
import { vereinTreffer } from "./club-match";

const club = (fed: string, name: string) => ({ fed, name });

// The last column is the index of the expected club in the row's list, or null where no single
// club may be picked.
test.each([
  [
    "written otherwise",
    "TC Rot-Weiß Hall",
    "TTV",
    [club("TTV", "tc rot weiß hall"), club("TTV", "TC Hall")],
    0,
  ],
  ["of its own federation", "TC Hall", " ttv ", [club("WTV", "TC Hall"), club("TTV", "TC Hall")], 1],
  ["twice in one federation", "TC Hall", "TTV", [club("TTV", "TC Hall"), club("TTV", "TC-Hall")], null],
  ["with a longer name", "TC Hall", null, [club("TTV", "TC Hall in Tirol")], 0],
  [
    "one of several longer names",
    "TC Hall",
    null,
    [club("TTV", "TC Hall 1"), club("TTV", "TC Hall 2")],
    null,
  ],
  ["without a name", " - ", "TTV", [club("TTV", "-"), club("TTV", "TC Hall")], null],
])("a club %s", (_, name, federation, clubs, found) => {
  // `toBe` compares identity, so the very object from the list has to come back.
  expect(vereinTreffer(name, federation, clubs)).toBe(found === null ? null : clubs[found]);
});
