import { useFocusEffect } from "expo-router";
import { useCallback, useRef } from "react";
import { matchCacheStand, onMatchesChange } from "@/store/matches";

/** A backup that is being restored changes the matches many times in a row. */
const SETTLED_AFTER_MS = 300;

/** Runs `reload` when the matches on this device have changed: soon while the screen is seen, else once it is. */
export function useMatchesChanged(reload: () => unknown): void {
  const seen = useRef(matchCacheStand());
  useFocusEffect(
    useCallback(() => {
      const check = () => {
        const now = matchCacheStand();
        if (now === seen.current) return;
        seen.current = now;
        void reload();
      };
      check();
      let timer: ReturnType<typeof setTimeout> | undefined;
      const stop = onMatchesChange(() => {
        clearTimeout(timer);
        timer = setTimeout(check, SETTLED_AFTER_MS);
      });
      return () => {
        clearTimeout(timer);
        stop();
      };
    }, [reload]),
  );
}
