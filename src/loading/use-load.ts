import { startTransition, use, useCallback, useEffectEvent, useRef, useState } from "react";
import { FRISCHE_DROSSEL_MS } from "@/backend/reload";
import { wasOnline } from "@/platform/network";
import { AuthContext } from "@/session/use-auth";
import { useBackOnline } from "./use-back-online";
import { useFocusReload } from "./use-focus-reload";

/** Names what is loaded: every value that `load` reads. Null: there is nothing to load. */
export type LoadKey = string | readonly (string | number | boolean | null | undefined)[] | null;

/** How long an answer counts as fresh when the screen gains the focus again, and when the app comes back to it. */
const FRESH_MS = {
  once: [Number.POSITIVE_INFINITY],
  /** Others change it too, but whoever comes back from another screen finds it as it was. */
  visit: [Number.POSITIVE_INFINITY, 0],
  minute: [FRISCHE_DROSSEL_MS],
  focus: [0],
  /** Others change it while the phone is in a pocket. */
  shared: [FRISCHE_DROSSEL_MS, 0],
} as const;
export type Freshness = keyof typeof FRESH_MS;

export interface Load<T> {
  /** Undefined until known. "Nothing there" is an answer like any other: null, an empty list. */
  data: T | undefined;
  /** The last load failed. `data` is what was known before, if anything was. */
  failed: boolean;
  loading: boolean;
  /** Loads again; false when that failed. Whoever is overtaken by another load waits for that one. */
  reload: () => Promise<boolean>;
  /** Changes what is shown after the user changed what is stored. */
  change: (next: (before: T) => T) => void;
}

/** Shows what was known at that time. */
export type Begin<T> = (known: T, readAt: string) => void;

interface State<T> extends Pick<Load<T>, "data" | "loading"> {
  name: string | null;
  /** The last load failed. */
  isMissed: boolean;
  /** Nobody asked for that load: if it fails, what was known stays, and nothing is said. */
  isQuiet: boolean;
  /** When `data` were asked for, or changed. */
  asOf: string;
}

const NOTHING = { data: undefined, isMissed: false, isQuiet: false, loading: false, asOf: "" };

const now = () => new Date().toISOString();

/**
 * What a screen, or a part of one, shows. It is loaded when the screen has the focus, again when the key or the
 * account is another, when the device is back online after a failure, and with every pull-to-refresh. With another key
 * the old data are gone at once; an answer that was overtaken is dropped. A new day asks for new data too, but on a
 * court without a connection yesterday's stay. Until `load` has its answer, it may `begin` with what was known before:
 * with every load, as a match that has been recorded meanwhile is no longer to come, but never with anything older than
 * what is shown.
 */
export function useLoad<T>(
  key: LoadKey,
  load: (begin: Begin<T>) => Promise<T>,
  freshness: Freshness = "minute",
): Load<T> {
  const account = use(AuthContext)?.session?.user.id;
  const name = key === null ? null : JSON.stringify([account, key]);
  const [state, setState] = useState<State<T>>({ ...NOTHING, name: null });
  const run = useRef({ latest: 0, isOpen: false, isMissing: false, end: Promise.resolve(true) });
  const ask = useEffectEvent(load);

  const start = useCallback(
    async (isQuiet: boolean) => {
      run.current.latest += 1;
      const own = run.current.latest;
      run.current.isOpen = name !== null;
      run.current.isMissing = name !== null;
      if (name === null) return true;
      const asOf = now();
      // Both drawn in slices: much may hang on them, and the phone goes on answering taps.
      startTransition(() =>
        setState((before) => ({
          ...(before.name === name ? before : NOTHING),
          name,
          isMissed: false,
          isQuiet,
          loading: true,
        })),
      );
      const begin: Begin<T> = (known, readAt) => {
        if (own !== run.current.latest) return;
        startTransition(() =>
          setState((before) => (readAt < before.asOf ? before : { ...before, data: known, asOf: readAt })),
        );
      };
      // Without a connection many a loader makes do with less than is known already. What is asked for with every focus
      // is what changes on the device itself.
      const isOffline = isQuiet && freshness !== "focus" && !wasOnline();
      const answer = await ask(begin).then(
        (data) => ({ data, isMissed: false, asOf }),
        () => ({ isMissed: true }),
      );
      if (own !== run.current.latest) return run.current.end;
      // Not every phone tells that the connection is back. Some have to be asked, as each request does.
      if (isOffline && wasOnline()) return start(isQuiet);
      run.current.isOpen = false;
      const isMissing = answer.isMissed || isOffline;
      run.current.isMissing = isMissing;
      startTransition(() =>
        setState((before) => ({
          ...before,
          ...(isOffline && before.data !== undefined ? { isMissed: true } : answer),
          loading: false,
        })),
      );
      return !isMissing;
    },
    [name, freshness],
  );
  const renew = useCallback(
    (isQuiet = true) => {
      run.current.end = start(isQuiet);
      return run.current.end;
    },
    [start],
  );
  const reload = useCallback(() => renew(false), [renew]);
  const renewMissing = useCallback(() => void (run.current.isMissing && renew()), [renew]);

  const change = useCallback(
    (next: (before: T) => T) => {
      setState((before) =>
        before.name === name && before.data !== undefined
          ? { ...before, data: next(before.data), asOf: now() }
          : before,
      );
      // An answer that is under way was read before the change.
      if (run.current.isOpen) void renew();
    },
    [name, renew],
  );

  const isKnown = state.name === name;
  const { data, isMissed, isQuiet } = isKnown ? state : NOTHING;
  const failed = isMissed && !(isQuiet && data !== undefined);
  useFocusReload(renew, ...FRESH_MS[freshness]);
  // What was asked before the connection came back may still fail after it. This listens all the time: the connection may
  // be back before the failure is drawn.
  useBackOnline(name !== null, renewMissing);
  return { data, failed, loading: name !== null && (!isKnown || state.loading), reload, change };
}
