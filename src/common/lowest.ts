/** The item with the lowest value, the first of equal ones; null without any. */
export function lowest<Item>(items: readonly Item[], measure: (item: Item) => number): Item | null {
  let found: Item | null = null;
  for (const item of items) if (found === null || measure(item) < measure(found)) found = item;
  return found;
}
