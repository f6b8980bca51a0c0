import { startTransition, useCallback, useRef, useState } from "react";
import { withDevice, withLastKnown } from "./last-known";
import { loadAllMyMatches, type MatchHistory, NO_ERRORS } from "./load-history";
import type { MyMatch } from "./my-match";
import { keepRecent, knownRecent } from "./recent";
import { useMatchesChanged } from "./use-matches-changed";

interface Shown {
  /** Null until anything is known. On a bad connection the matches on the device come first. */
  matches: MyMatch[] | null;
  quellenFehler: MatchHistory["quellenFehler"];
  /** The federations have not answered yet. */
  offen: boolean;
  /** Of a federation that cannot be read, nothing is known from before last year. */
  isRecentOnly: boolean;
}

export interface MatchHistoryState extends Shown {
  /** Whoever is overtaken by another load waits for that one. */
  laden: () => Promise<void>;
}

/** A load that was asked for again after it failed with nothing to show. */
const isRetry = ({ matches, quellenFehler }: Shown): boolean =>
  matches?.length === 0 && Object.values(quellenFehler).includes(true);

const NOTHING: Shown = {
  matches: null,
  quellenFehler: NO_ERRORS,
  offen: true,
  isRecentOnly: false,
};

/** Where a list gets its first matches from, before any source has answered. */
export interface FirstMatches {
  /** What another screen has. */
  knew?: MyMatch[] | null;
  /** Those of this year and the last may do, as the account read them last time. */
  recent?: boolean;
}

/** All matches of the user, as a screen shows them from load to load. */
export function useMatchHistory({ knew, recent = false }: FirstMatches = {}): MatchHistoryState {
  const [shown, setShown] = useState({ ...NOTHING, matches: knew ?? null });
  const latest = useRef({ run: 0, end: Promise.resolve() });

  const start = useCallback(
    async (isAsked: boolean) => {
      latest.current.run += 1;
      const own = latest.current.run;
      if (isAsked) setShown((before) => (isRetry(before) ? { ...before, offen: true } : before));
      const begin = (next: (before: Shown) => Shown) => {
        if (own === latest.current.run) setShown(next);
      };
      const beginRecent = async () => {
        const matches = recent && own === 1 && (await knownRecent<MyMatch>("matches").catch(() => null));
        if (matches)
          begin((before) => (before.matches ? before : { ...before, matches, isRecentOnly: true }));
      };
      const begun = beginRecent();
      const merge = (onDevice: MyMatch[]) =>
        begin((before) => ({
          ...before,
          matches: withDevice(onDevice, before.matches, before.isRecentOnly),
        }));
      const history = await loadAllMyMatches(
        (onDevice) => void begun.then(() => startTransition(() => merge(onDevice))),
      );
      await begun;
      const isWhole = history.quellenFehler === NO_ERRORS;
      if (recent && isWhole) void keepRecent("matches", history.matches, ({ playedOn }) => playedOn);
      if (own !== latest.current.run) return latest.current.end;
      startTransition(() =>
        setShown((before) => {
          const { quellenFehler } = history;
          const matches = withLastKnown(history, before.matches ?? []);
          const isRecentOnly = !isWhole && before.isRecentOnly;
          const isNews = before.offen || before.matches !== matches || before.quellenFehler !== quellenFehler;
          return isNews ? { matches, quellenFehler, offen: false, isRecentOnly } : before;
        }),
      );
    },
    [recent],
  );
  const load = useCallback(
    (isAsked: boolean) => {
      latest.current.end = start(isAsked);
      return latest.current.end;
    },
    [start],
  );
  const laden = useCallback(() => load(true), [load]);
  // An error stays meanwhile: it would only flash with every attempt to fetch the account's matches.
  const follow = useCallback(() => load(false), [load]);
  useMatchesChanged(follow);

  return { ...shown, laden };
}
