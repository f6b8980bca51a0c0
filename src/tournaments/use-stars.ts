import { useLoad } from "@/loading/use-load";
import { useNews } from "@/loading/use-news";
import { usePendingWrites } from "@/loading/use-pending-writes";
import type { AppWorld } from "@/session/types";

export interface WatchListAccess {
  world: AppWorld;
  read: () => Promise<string[]>;
  save: (id: string, on: boolean) => Promise<void>;
  /** Tells of every change, whichever screen made it. */
  subscribe: (listener: () => void) => () => void;
}

/** The watched tournaments of a calendar. A star shows its new state at once and flips back when it cannot be saved. */
export function useStars({ world, read, save, subscribe }: WatchListAccess) {
  const { data, reload, change } = useLoad(["stars", world], read, "focus");
  const { pending, write } = usePendingWrites<boolean>({ tells: true });
  // Of what is being saved here, this calendar knows already.
  const isSaving = pending.size > 0;
  useNews(subscribe, () => (isSaving ? undefined : reload()));

  const starred = new Set(data);
  for (const [id, on] of pending) {
    if (on) starred.add(id);
    else starred.delete(id);
  }
  const isKnown = data !== undefined;
  const toggle = (id: string, on: boolean) =>
    void write(id, on, async () => {
      await save(id, on);
      if (isKnown) change((ids) => [...ids.filter((other) => other !== id), ...(on ? [id] : [])]);
      else await reload();
    });
  return { starred, toggle };
}
