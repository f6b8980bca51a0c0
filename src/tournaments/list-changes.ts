import { Listeners } from "@/common/listeners";

/** Lets the screens that show a watch list follow each other's changes. */
export interface ListChanges {
  subscribe: (listener: () => void) => () => void;
  /** How many changes there were since the start; with a source, how many others made. */
  count: (source?: string) => number;
  report: (source?: string) => void;
}

export function listChanges(): ListChanges {
  const changes = new Listeners();
  const bySource = new Map<string, number>();
  let total = 0;
  return {
    subscribe: changes.subscribe,
    count: (source) => total - (source ? (bySource.get(source) ?? 0) : 0),
    report: (source) => {
      total += 1;
      if (source) bySource.set(source, (bySource.get(source) ?? 0) + 1);
      changes.tell();
    },
  };
}
