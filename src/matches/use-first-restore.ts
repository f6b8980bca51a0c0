import { useRef } from "react";
import { type Load, useLoad } from "@/loading/use-load";
import { matchCacheStand } from "@/store/matches";
import { firstRestoreEnded } from "@/sync/first-restore";

/**
 * Loading as long as matches that are missing on this device may still come from the account. `reload` reads those that
 * have come before it ends: else the screen would say for a moment that there are none.
 */
export function useFirstRestore(reload: () => unknown): Load<boolean> {
  // What the screen has read. Some may come while it is being drawn, or while this is asked a second time.
  const read = useRef(matchCacheStand());
  return useLoad(
    "restore",
    async () => {
      const isComplete = await firstRestoreEnded("matches");
      while (read.current !== matchCacheStand()) {
        const latest = matchCacheStand();
        await reload();
        read.current = latest;
      }
      return isComplete;
    },
    "once",
  );
}
