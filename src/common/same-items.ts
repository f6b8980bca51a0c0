/** Whether two lists hold the same objects in the same order: whatever was worked out from one holds for the other. */
export const hasSameItems = (a: readonly unknown[], b: readonly unknown[]): boolean =>
  a.length === b.length && a.every((item, i) => item === b[i]);
