/*
 * Turns the session and the answer of `hasGltaAccess` into one status, and offers a way to ask
 * again.
 */
import { hasGltaAccess } from "@/federation/glta/link";
import { useLoad } from "@/loading/use-load";
import { useAuth } from "../session";

export type GltaAccessStatus = "loading" | "guest" | "granted" | "denied" | "error";

export interface GltaAccess {
  status: GltaAccessStatus;
  recheck: () => void;
}

/** Whether the account is known to the tour; asked whenever the screen comes into focus. */
export function useGltaAccess(): GltaAccess {
  const { session } = useAuth();
  const { data: isMember, failed, reload } = useLoad(session && "glta", hasGltaAccess, "focus");
  // The order matters: a missing session comes before any answer, and `failed` counts only while
  // there is no answer at all.
  const status = (): GltaAccessStatus => {
    if (!session) return "guest";
    if (isMember === undefined) return failed ? "error" : "loading";
    return isMember ? "granted" : "denied";
  };
  return { status: status(), recheck: () => void reload() };
}
