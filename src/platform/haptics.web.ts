/*
 * Offers the same calls with no effect, typed after the native object so the two cannot drift
 * apart.
 */
import type { haptics as native } from "./haptics";

const nothing = () => undefined;

export const haptics: typeof native = {
  selection: nothing,
  impact: nothing,
  success: nothing,
  warning: nothing,
  error: nothing,
};
