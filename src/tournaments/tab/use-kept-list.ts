import { useCallback, useRef, useState } from "react";
import { useFocusReload } from "@/loading/focus-reload";
import { useBackOnline } from "@/loading/use-back-online";

export interface KeptList<Row> {
  /** Null until it was loaded once. */
  list: readonly Row[] | null;
  /** The last load failed; the list is the one before it. */
  failed: boolean;
  reload: () => Promise<void>;
}

/**
 * A list that is looked at again when the tab gains the focus, at most once a minute, and at once with another `load`.
 * Without one nothing is loaded.
 */
export function useKeptList<Row>(load: (() => Promise<Row[]>) | null): KeptList<Row> {
  const [state, setState] = useState<Omit<KeptList<Row>, "reload">>({ list: null, failed: false });
  const latest = useRef(0);

  const reload = useCallback(async () => {
    if (!load) return;
    latest.current += 1;
    const own = latest.current;
    const list = await load().catch(() => null);
    if (own !== latest.current) return;
    setState((before) => ({ list: list ?? before.list, failed: list === null }));
  }, [load]);

  useFocusReload(reload);
  useBackOnline(state.failed, reload);
  return { ...state, reload };
}
