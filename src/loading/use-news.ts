import { useEffect } from "react";

/** Loads again when something was changed, on whichever screen. */
export function useNews(subscribe: (listener: () => void) => () => void, reload: () => unknown): void {
  useEffect(() => subscribe(() => void reload()), [subscribe, reload]);
}
