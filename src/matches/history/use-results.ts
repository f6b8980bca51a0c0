import { startTransition, useCallback, useState } from "react";
import { memo } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import { type DecidedDrawRow, meineFinale } from "@/federation/finals";
import { useFocusReload } from "@/loading/use-focus-reload";
import { type MatchHistoryState, useMatchHistory } from "./use-match-history";

export interface Results extends MatchHistoryState {
  /** The decided ÖTV draw matches of the user. */
  finale: readonly DecidedDrawRow[];
}

const NO_ROWS: readonly DecidedDrawRow[] = [];

/** For all screens that list the user's results. */
const loadFinale = memo("meineFinale", meineFinale, FRISCHE_DROSSEL_MS);

/** The user's matches, then what their draws tell about them. */
export function useResults(): Results {
  const history = useMatchHistory();
  const [finale, setFinale] = useState(NO_ROWS);
  const loadMatches = history.laden;

  const laden = useCallback(async () => {
    await loadMatches();
    const rows = await loadFinale();
    // Decided matches stay decided: none at all means that nobody answered.
    if (rows.length === 0) loadFinale.verwerfen();
    else startTransition(() => setFinale(rows));
  }, [loadMatches]);
  useFocusReload(laden);

  return { ...history, laden, finale };
}
