import { startTransition, useCallback, useState } from "react";
import { inTime } from "@/backend/in-time";
import { memo } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import { type DecidedDrawRow, meineFinale } from "@/federation/finals";
import { useFocusReload } from "@/loading/use-focus-reload";
import { keepRecent, knownRecent } from "./recent";
import { type FirstMatches, type MatchHistoryState, useMatchHistory } from "./use-match-history";

export interface Results extends MatchHistoryState {
  /** The decided ÖTV draw matches of the user. */
  finale: readonly DecidedDrawRow[];
}

const NO_ROWS: readonly DecidedDrawRow[] = [];

/** For all screens that list the user's results. */
const loadFinale = memo("meineFinale", meineFinale, FRISCHE_DROSSEL_MS);

/** So long the first picture may wait for the rounds: they decide the order of a day's matches. */
const ROUNDS_WITHIN_MS = 1500;

/** The user's matches, and what their draws tell about them. */
export function useResults(first?: FirstMatches): Results {
  const { matches, laden: loadMatches, ...history } = useMatchHistory(first);
  /** Null while the list still waits for them. */
  const [finale, setFinale] = useState<readonly DecidedDrawRow[] | null>(null);

  const loadRounds = useCallback(async () => {
    const answer = loadFinale();
    const known = await knownRecent<DecidedDrawRow>("rounds").catch(() => null);
    if (known) setFinale((before) => before ?? known);
    const rows = await answer;
    // Decided matches stay decided: none at all means that nobody answered.
    if (rows.length === 0) return loadFinale.verwerfen();
    startTransition(() => setFinale(rows));
    await keepRecent("rounds", rows, ({ tag }) => tag);
  }, []);
  const laden = useCallback(async () => {
    const rounds = loadRounds();
    void inTime(rounds, ROUNDS_WITHIN_MS).then(() =>
      startTransition(() => setFinale((before) => before ?? NO_ROWS)),
    );
    await Promise.all([loadMatches(), rounds]);
  }, [loadMatches, loadRounds]);
  useFocusReload(laden);

  return { ...history, matches: finale && matches, laden, finale: finale ?? NO_ROWS };
}
