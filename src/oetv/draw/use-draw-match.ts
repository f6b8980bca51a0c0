import { useCallback, useState } from "react";
import { loadDrawMatch } from "@/draw-matches/known-match";
import { ladeTurnierModus } from "@/draw-matches/load-draw-tie";
import { recordingsFor } from "@/federation/recordings";
import type { OetvDrawMatchRow, OetvMatchRecordingRow } from "@/federation/types";
import { useBackOnline } from "@/loading/use-back-online";
import { useLoad } from "@/loading/use-load";
import { type IsCurrent, LIVE_SCORE_MS, useWatched } from "../use-watched";
import { personenZahl } from "./match-state";

export interface DrawMatchState {
  /** Stays once it was shown, also when the draw has another match in its place. */
  row: OetvDrawMatchRow | null;
  /** Everybody's, newest first. */
  recordings: readonly OetvMatchRecordingRow[];
  loading: boolean;
  /** The last look at the draw failed. */
  failed: boolean;
}

const START: DrawMatchState = {
  row: null,
  recordings: [],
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
      await recordings;
    },
    [tournamentId, matchKey],
  );
  const load = useWatched(look, LIVE_SCORE_MS, active);
  useBackOnline(active && state.failed, load);

  const { row } = state;
  const doppel = personenZahl(row?.side1_names ?? null) > 1;
  // A tournament's format doesn't change while one looks on.
  const modus = useLoad(
    row && ["modus", tournamentId, doppel],
    () => ladeTurnierModus(tournamentId, doppel),
    "once",
  ).data;

  const retry = () => {
    setState((before) => ({ ...before, loading: true }));
    void load();
  };
  return { ...state, modus: modus ?? null, reload: load, retry };
}
