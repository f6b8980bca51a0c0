import { useFocusEffect } from "expo-router";
import { useCallback, useState } from "react";

/**
 * The watched tournaments of a calendar, read whenever its screen gains the focus. A star shows its new state at once
 * and flips back when it cannot be saved.
 */
export function useStars(read: () => Promise<string[]>, save: (id: string, on: boolean) => Promise<void>) {
  const [starred, setStarred] = useState<ReadonlySet<string>>(new Set());
  useFocusEffect(
    useCallback(() => {
      let inFocus = true;
      read().then(
        (ids) => inFocus && setStarred(new Set(ids)),
        () => undefined,
      );
      return () => {
        inFocus = false;
      };
    }, [read]),
  );

  const show = (id: string, on: boolean) =>
    setStarred((before) => new Set(on ? [...before, id] : [...before].filter((other) => other !== id)));
  const toggle = (id: string, on: boolean) => {
    show(id, on);
    save(id, on).catch(() => show(id, !on));
  };
  return { starred, toggle };
}
