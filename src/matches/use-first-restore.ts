import { type Load, useLoad } from "@/loading/use-load";
import { matchCacheStand } from "@/store/matches";
import { firstRestoreEnded } from "@/sync/first-restore";

/**
 * Loading as long as matches that are missing on this device may still come from the account. `reload` reads those that
 * have come before it ends: else the screen would say for a moment that there are none.
 */
export const useFirstRestore = (reload: () => unknown): Load<boolean> =>
  useLoad(
    "restore",
    async () => {
      let read = matchCacheStand();
      const isComplete = await firstRestoreEnded("matches");
      while (read !== matchCacheStand()) {
        read = matchCacheStand();
        await reload();
      }
      return isComplete;
    },
    "once",
  );
