/*
 * Checks single steps, with null where `onChange` must stay silent; a 7 outside the range lands on
 * 5 either way.
 */
import { expect, it, vi } from "vitest";
import { stepValue } from "./step-value";

vi.mock("@/platform/haptics", () => ({ haptics: { selection: vi.fn() } }));

it.each([
  [3, 1, 4],
  [3, -1, 2],
  [5, 1, null],
  [0, -1, null],
  [7, 1, 5],
  [7, -1, 5],
] as const)("from %i by %i within 0 to 5 gives %s", (value, by, next) => {
  const onChange = vi.fn();
  stepValue({ value, min: 0, max: 5, onChange }, by);
  expect(onChange.mock.calls).toEqual(next === null ? [] : [[next]]);
});
