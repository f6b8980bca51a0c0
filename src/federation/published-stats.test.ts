/*
 * Checks that statistics stored by other devices are read leniently: either naming of the sides
 * works, missing counters become zero, and malformed parts are replaced or dropped without an
 * error.
 */
import { expect, test } from "vitest";
import { saetzeAus, snapshotFrom } from "./published-stats";

const a = { aces: 3 };
const b = { aces: 1 };
const numbers = (perSet: unknown) =>
  saetzeAus({ perSet }).map(({ setNo, perPlayer: { P1, P2 } }) => [setNo, P1.aces, P2.aces, P1.winners]);

test("sets are read as any version of the app published them", () => {
  // The first set has no number and gets its place, 1; the second keeps its own 3.
  expect(
    numbers([
      { a, b },
      { setNo: 3, perPlayer: { P1: b, P2: a } },
    ]),
  ).toEqual([
    [1, 3, 1, 0],
    [3, 1, 3, 0],
  ]);
  // One set without its second side empties the whole list, the complete first set included.
  expect(numbers([{ a, b }, { a }])).toEqual([]);
  expect(numbers("6:4")).toEqual([]);
});

test("a snapshot keeps its numbers and names, whatever else it holds", () => {
  const stored = { v: 1, nameA: {}, nameB: "Eva", a: { aces: 2, winners: {} }, b: "x", perSet: [null] };
  const snapshot = snapshotFrom(stored);
  expect(snapshot).toMatchObject({
    nameA: "A",
    nameB: "Eva",
    a: { aces: 2, winners: 0 },
    b: { aces: 0 },
    perSet: [],
  });
  expect([snapshotFrom({ ...stored, v: 2 }), snapshotFrom("x")]).toEqual([null, null]);
});
