import { useFocusEffect } from "expo-router";
import { useCallback, useRef, useState } from "react";
import { useBackOnline } from "@/loading/use-back-online";
import { useNews } from "@/loading/use-news";

export interface WatchListAccess {
  read: () => Promise<string[]>;
  save: (id: string, on: boolean) => Promise<void>;
  /** Tells of every change, whichever screen made it. */
  subscribe: (listener: () => void) => () => void;
}

/**
 * The watched tournaments of a calendar. A star shows its new state at once and flips back when it cannot be saved.
 * `read` and `subscribe` must stay the same functions as long as they belong to the same list.
 */
export function useStars({ read, save, subscribe }: WatchListAccess) {
  const [starred, setStarred] = useState<ReadonlySet<string>>(new Set());
  const [isUnread, setUnread] = useState(false);
  const latest = useRef(0);
  const saving = useRef(0);

  const look = useCallback(async () => {
    // What is being saved would be missing in the answer.
    if (saving.current > 0) return;
    latest.current += 1;
    const own = latest.current;
    const ids = await read().catch(() => null);
    if (own !== latest.current) return;
    setUnread(!ids);
    if (ids) setStarred(new Set(ids));
  }, [read]);
  useFocusEffect(useCallback(() => void look(), [look]));
  useNews(subscribe, look);
  useBackOnline(isUnread, look);

  const show = (id: string, on: boolean) =>
    setStarred((before) => new Set(on ? [...before, id] : [...before].filter((other) => other !== id)));
  const toggle = async (id: string, on: boolean) => {
    // An answer that is under way was read before this change.
    latest.current += 1;
    saving.current += 1;
    show(id, on);
    await save(id, on).catch(() => show(id, !on));
    saving.current -= 1;
    await look();
  };
  return { starred, toggle };
}
