/*
 * Turns the session and the loaded answer into one status for a screen.
 */
import { hasGltaAccess } from "@/federation/glta/link";
import { useAuth } from "@/session/use-auth";
import { useLoad } from "./use-load";

export type GltaAccessStatus = "loading" | "guest" | "granted" | "denied" | "error";

export interface GltaAccess {
  status: GltaAccessStatus;
  recheck: () => void;
}

/** Whether the account is known to the tour; asked whenever the screen comes into focus. */
export function useGltaAccess(): GltaAccess {
  const { session } = useAuth();
  const { data: isMember, failed, reload } = useLoad(session && "glta", hasGltaAccess, "focus");
  const status = (): GltaAccessStatus => {
    // Has to come first: without a session the key is null, nothing loads, and `isMember` would
    // stay undefined as if loading.
    if (!session) return "guest";
    // After a failed recheck an earlier answer still counts.
    if (isMember === undefined) return failed ? "error" : "loading";
    return isMember ? "granted" : "denied";
  };
  return { status: status(), recheck: () => void reload() };
}
