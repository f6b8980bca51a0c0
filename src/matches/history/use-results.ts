import { useCallback, useState } from "react";
import { type DecidedDrawRow, meineFinale } from "@/federation/finals";
import { useFocusReload } from "@/loading/use-focus-reload";
import { type MatchHistoryState, useMatchHistory } from "./use-match-history";

export interface Results extends MatchHistoryState {
  /** The decided ÖTV draw matches of the user. */
  finale: readonly DecidedDrawRow[];
}

const NO_ROWS: readonly DecidedDrawRow[] = [];

/** The user's matches, then what their draws tell about them. */
export function useResults(): Results {
  const history = useMatchHistory();
  const [finale, setFinale] = useState(NO_ROWS);
  const loadMatches = history.laden;

  const laden = useCallback(async () => {
    await loadMatches();
    const rows = await meineFinale();
    // Decided matches stay decided: none at all means that nobody answered.
    setFinale((before) => (rows.length ? rows : before));
  }, [loadMatches]);
  useFocusReload(laden);

  return { ...history, laden, finale };
}
