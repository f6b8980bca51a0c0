/*
 * Checks that a caller's class removes only the component's class of the same kind: `text-[13px]`
 * replaces the size but keeps the colour, and `rounded-card` leaves the border alone.
 */
import { expect, it } from "vitest";
import { mergeClasses } from "./merge-classes";

it.each([
  ["text-[15px] text-gink", "text-gink/70", "text-[15px] text-gink/70"],
  ["text-[15px] text-gink", "text-[13px]", "text-gink text-[13px]"],
  ["font-manrope text-gink", "font-manrope-bold", "text-gink font-manrope-bold"],
  ["rounded-gact border border-gline-mid", "rounded-card", "border border-gline-mid rounded-card"],
  ["p-4", undefined, "p-4"],
])("%s with the caller's %s is %s", (own, callers, merged) => {
  expect(mergeClasses(own, callers)).toBe(merged);
});
