import { useCallback, useState } from "react";
import { loadDrawMatch } from "@/draw-matches/known-match";
import { ladeTurnierModus } from "@/draw-matches/load-draw-tie";
import type { TournamentMatchFormat } from "@/federation/match-format";
import { recordingsFor } from "@/federation/recordings";
import type { OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import { useBackOnline } from "@/loading/use-back-online";
import { type IsCurrent, LIVE_SCORE_MS, useWatched } from "../use-watched";
import { personenZahl } from "./match-state";

export interface DrawMatchState {
  /** Stays once it was shown, also when the draw has another match in its place. */
  row: OetvDrawMatchRow | null;
  /** Everybody's, newest first. */
  recordings: readonly OetvMatchRecordingRow[];
  modus: TournamentMatchFormat | null;
  loading: boolean;
  /** The last look at the draw failed. */
  failed: boolean;
}

const START: DrawMatchState = {
  row: null,
  recordings: [],
  modus: null,
  loading: true,
  failed: false,
};

/** A draw match with its recordings, looked at again and again while the screen is in use and `active`. */
export function useDrawMatch(tournamentId: string, matchKey: string, active: boolean) {
  const [state, setState] = useState(START);

  const look = useCallback(
    async (isCurrent: IsCurrent) => {
      const take = (change: (before: DrawMatchState) => Partial<DrawMatchState>) => {
        if (isCurrent()) setState((before) => ({ ...before, ...change(before) }));
      };
      const recordings = recordingsFor(tournamentId, matchKey).then(
        (list) => take(() => ({ recordings: list })),
        () => undefined,
      );
      const found = await loadDrawMatch(tournamentId, matchKey).catch(() => undefined);
      take((before) => ({
        row: found ?? before.row,
        loading: false,
        failed: found === undefined,
      }));
      if (found) {
        const doppel = personenZahl(found.side1_names) > 1;
        const modus = await ladeTurnierModus(tournamentId, doppel).catch(() => null);
        take(() => ({ modus }));
      }
      await recordings;
    },
    [tournamentId, matchKey],
  );
  const load = useWatched(look, LIVE_SCORE_MS, active);
  useBackOnline(active && state.failed, load);

  const retry = () => {
    setState((before) => ({ ...before, loading: true }));
    void load();
  };
  return { ...state, reload: load, retry };
}
