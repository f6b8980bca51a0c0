/*
 * Ties the duties to React: each effect starts one when an account or name is there, and its
 * cleanup ends it.
 */
import { useEffect } from "react";
import { useAuth } from "@/session/use-auth";
import { keepPresent } from "./heartbeat";
import { copyOfficialItn } from "./official-itn";
import { keepSynced } from "./sync-trigger";

// What runs for a signed-in account as long as the app does. Another account starts everything afresh.

export function useSyncOnForeground(): void {
  const account = useAuth().session?.user.id;
  // Depends on the id, so a new session object for the same account does not restart the sync.
  useEffect(() => (account ? keepSynced(account) : undefined), [account]);
}

export function usePraesenz(): void {
  const account = useAuth().session?.user.id;
  useEffect(() => (account ? keepPresent() : undefined), [account]);
}

export function useOfficialItn(): void {
  const { session } = useAuth();
  useEffect(() => {
    const name = String(session?.user.user_metadata.display_name ?? "").trim();
    if (!name) return;
    let wanted = true;
    // After cleanup, `wanted` makes a late lookup write nothing.
    copyOfficialItn(name, () => wanted).catch(() => undefined);
    return () => {
      wanted = false;
    };
  }, [session]);
}
