import { extendTailwindMerge } from "tailwind-merge";

const merge = extendTailwindMerge({
  extend: { theme: { radius: ["card", "tile", "board", "gact", "gbig", "gpanel"] } },
});

/**
 * Joins a component's classes with its caller's, which win. The style sheet's order would decide
 * otherwise, so what the caller replaces is dropped.
 */
export function mergeClasses(own: string, callers?: string): string {
  return callers ? merge(own, callers) : own;
}
