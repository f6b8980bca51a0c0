import { useFocusEffect } from "expo-router";
import { useCallback, useRef } from "react";

/** A score that is being recorded is published as often. */
export const LIVE_SCORE_MS = 20_000;

/** Whether the answers of this look are still wanted. */
export type IsCurrent = () => boolean;

/**
 * Looks at something again and again while the screen is in use and `active`. A newer look, or leaving the screen,
 * ends the claim of the one before. `look` must stay the same function as long as it looks at the same thing.
 */
export function useWatched(look: (isCurrent: IsCurrent) => Promise<void>, everyMs: number, active: boolean) {
  const latest = useRef(0);
  const settled = useRef(0);

  const load = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    await look(() => own === latest.current);
    settled.current = Math.max(settled.current, own);
  }, [look]);

  useFocusEffect(
    useCallback(() => {
      if (!active) return;
      void load();
      // On a slow connection a new look would only overtake the one that is still under way.
      const timer = setInterval(() => {
        if (settled.current === latest.current) void load();
      }, everyMs);
      return () => {
        clearInterval(timer);
        latest.current += 1;
      };
    }, [load, everyMs, active]),
  );
  return load;
}
