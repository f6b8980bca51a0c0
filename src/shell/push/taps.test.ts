/*
 * Checks how taps turn into a waiting target, and when a tap counts as a repeat. The memory of
 * seen taps is shared by the tests in this module.
 */
import { expect, test } from "vitest";
import { lugZiel, verbrauchZiel } from "./pending-target";
import { acceptTap } from "./taps";

test("a tap that is reported twice opens its screen once", () => {
  const tap = { id: "n1", data: { kind: "claim_confirmed", notification_id: "7" } };
  expect(acceptTap(tap)).toBe(true);
  expect(lugZiel()).toEqual({ href: "/matches", notificationId: "7" });
  verbrauchZiel();
  expect(acceptTap(tap)).toBe(false);
  expect(lugZiel()).toBeNull();
});

test("a tap without an id always counts, and one that names nothing opens the notifications", () => {
  const tap = { id: null, data: { notification_id: 7 } };
  // The number 7 is not text, so the target keeps null as its notification id.
  expect([acceptTap(tap), acceptTap(tap)]).toEqual([true, true]);
  expect(lugZiel()).toEqual({ href: "/notifications", notificationId: null });
});

test("the memory of taps does not grow for ever", () => {
  // The memory is emptied when a new id meets 50 kept ones, so 51 new ids are sure to push out the
  // first.
  for (let n = 0; n < 51; n++) acceptTap({ id: `many-${n}`, data: {} });
  expect(acceptTap({ id: "many-0", data: {} })).toBe(true);
});
