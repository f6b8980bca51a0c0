/*
 * Checks when a snapshot is turned so that the given person stands on side a: an id found on one
 * side alone decides, otherwise the name does.
 */
import { expect, it } from "vitest";
import { drehenAuf, type StatsSnapshot } from "./stats-snapshot";

const snapshot = (nameA: string, nameB: string) =>
  ({
    v: 1,
    nameA,
    nameB,
    a: "of a",
    b: "of b",
    perSet: [{ setNo: 1, perPlayer: { P1: 1, P2: 2 } }],
  }) as unknown as StatsSnapshot;

const IDS = { a: ["NU1"], b: ["NU2"] };

it.each([
  ["by the name", "Lisa Mayr", undefined, true],
  ["not where both have the name", "Anna", undefined, false],
  ["by the id before the name", "Anna", { ...IDS, eigene: " nu2 " }, true],
  ["not where the id is on side a", "Lisa Mayr", { ...IDS, eigene: "NU1" }, false],
  ["by the name where the id is on both sides", "Lisa Mayr", { a: ["NU1"], b: ["NU1"], eigene: "NU1" }, true],
])("turns %s", (_, name, person, isTurned) => {
  // For the name Anna both sides are called so, which leaves only the id to turn the snapshot.
  const turned = drehenAuf(snapshot("Anna", name === "Anna" ? "Anna" : "Lisa Mayr"), name, person);
  expect(turned.a).toBe(isTurned ? "of b" : "of a");
  expect(turned.perSet[0]?.perPlayer.P1).toBe(isTurned ? 2 : 1);
});
