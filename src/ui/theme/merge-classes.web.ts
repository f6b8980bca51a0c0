import { extendTailwindMerge } from "tailwind-merge";

const merge = extendTailwindMerge({
  extend: { theme: { radius: ["card", "tile", "board", "gact", "gbig", "gpanel"] } },
});

// In a browser the style sheet's order decides, not the order of the classes: drop what the caller replaces.
export function mergeClasses(own: string, callers?: string): string {
  return callers ? merge(own, callers) : own;
}
