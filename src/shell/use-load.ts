import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef, useState } from "react";

export interface Load<T> {
  /** The last answer. It stays while it is loaded again, also when that fails. */
  data: T | null;
  loading: boolean;
  failed: boolean;
  reload: () => Promise<void>;
  /** Changes the data on the screen after the user changed the stored ones. */
  change: (next: (before: T) => T) => void;
}

/**
 * A screen's data, loaded when it opens and again whenever `load` or `occasion` is another. Overtaken answers are
 * dropped.
 */
export function useLoad<T>(load: () => Promise<T>, occasion?: unknown): Load<T> {
  const [state, setState] = useState({ data: null as T | null, loading: true, failed: false });
  const latest = useRef(0);

  const reload = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    setState((before) => ({ ...before, loading: true }));
    const answer = await load().then(
      (data) => ({ data, failed: false }),
      () => ({ failed: true }),
    );
    if (own === latest.current) setState((before) => ({ ...before, ...answer, loading: false }));
  }, [load]);

  useEffect(() => {
    void reload();
    return () => {
      latest.current += 1;
    };
  }, [reload, occasion]);

  const change = useCallback((next: (before: T) => T) => {
    setState((before) => (before.data === null ? before : { ...before, data: next(before.data) }));
  }, []);
  return { ...state, reload, change };
}

/** The last answer of `load`, asked for whenever the screen gains the focus. Without one it stays as it was. */
export function useFocusLoad<T>(load: () => Promise<T>): T | null {
  const [data, setData] = useState<T | null>(null);
  useFocusEffect(
    useCallback(() => {
      let inFocus = true;
      load().then(
        (answer) => inFocus && setData(answer),
        () => undefined,
      );
      return () => {
        inFocus = false;
      };
    }, [load]),
  );
  return data;
}
