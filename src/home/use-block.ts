import { useCallback, useRef, useState } from "react";
import { useFocusReload } from "@/loading/focus-reload";
import { useBackOnline } from "@/loading/use-back-online";

export interface Block<T> {
  /** Undefined until the first answer. The last one stays while a newer one is missing. */
  data: T | undefined;
  /** The last load failed. */
  failed: boolean;
  laden: () => Promise<void>;
}

/**
 * What one block of a screen shows, kept up to date while the screen is used. Without `load` nothing is asked for.
 * Blocks load side by side, so that a slow one holds up no other.
 */
export function useBlock<T>(load: (() => Promise<T>) | null): Block<T> {
  const [state, setState] = useState<Omit<Block<T>, "laden">>({ data: undefined, failed: false });
  const latest = useRef(0);

  const laden = useCallback(async () => {
    if (!load) return;
    latest.current += 1;
    const own = latest.current;
    setState((before) => (before.failed ? { ...before, failed: false } : before));
    const answer = await load().then(
      (data) => ({ data, failed: false }),
      () => ({ failed: true }),
    );
    if (own === latest.current) setState((before) => ({ ...before, ...answer }));
  }, [load]);
  useFocusReload(laden);
  useBackOnline(state.failed, laden);

  return { ...state, laden };
}
