import { useFocusEffect } from "expo-router";
import { useCallback, useRef, useState } from "react";
import { listeUebernehmen } from "@/store/local-matches";
import { cachedMatches, listMatches, matchCacheStand } from "@/store/matches";
import type { MatchRow } from "@/store/types";

export interface LocalMatchesState {
  /** Newest first. The same list as long as nothing changed. */
  matches: readonly MatchRow[];
  /** Nothing was read yet. */
  loading: boolean;
  /** The last read failed; `matches` are those from before. */
  error: boolean;
  reload: () => Promise<void>;
}

const NONE: readonly MatchRow[] = [];

/** The matches recorded on this device, read again whenever the screen gains the focus. */
export function useLocalMatches(): LocalMatchesState {
  const [matches, setMatches] = useState<readonly MatchRow[] | null>(cachedMatches);
  const [error, setError] = useState(false);
  const [firstVersion] = useState(() => (matches ? matchCacheStand() : null));
  const shown = useRef(firstVersion);

  const reload = useCallback(async () => {
    const before = matchCacheStand();
    const list = await listMatches().catch(() => null);
    if (list && listeUebernehmen(shown.current, before, matchCacheStand())) {
      shown.current = before;
      setMatches(list);
    }
    setError(!list);
  }, []);

  useFocusEffect(
    useCallback(() => {
      void reload();
    }, [reload]),
  );

  return { matches: matches ?? NONE, loading: !matches && !error, error, reload };
}
