import { clamp } from "@/common/numbers";

/** A stretch of a scale, in its own values. */
export interface Span {
  von: number;
  bis: number;
}

/** Where a value lies on a scale, from 0 to 1. What lies beyond an end is shown at that end. */
export function scaleShare(value: number, min: number, max: number): number {
  return clamp((value - min) / (max - min || 1), 0, 1);
}

/** A share as a length in a style, exact to a hundredth of a percent. */
export const percentOf = (share: number) => `${Number((share * 100).toFixed(2))}%` as const;
