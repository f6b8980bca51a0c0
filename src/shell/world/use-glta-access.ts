import { useFocusEffect } from "expo-router";
import { useCallback, useRef, useState } from "react";
import { hasGltaAccess } from "@/federation/glta/link";
import { useBackOnline } from "@/loading/use-back-online";
import { useAuth } from "../session";

export type GltaAccessStatus = "loading" | "guest" | "granted" | "denied" | "error";

export interface GltaAccess {
  status: GltaAccessStatus;
  recheck: () => void;
}

/** Whether the account is known to the tour; asked whenever the screen comes into focus. */
export function useGltaAccess(): GltaAccess {
  const account = useAuth().session?.user.id;
  const [status, setStatus] = useState<GltaAccessStatus>("loading");
  const latest = useRef(0);

  const check = useCallback(async () => {
    latest.current += 1;
    const own = latest.current;
    const settle = (next: (before: GltaAccessStatus) => GltaAccessStatus) => {
      if (own === latest.current) setStatus(next);
    };
    if (!account) return settle(() => "guest");
    try {
      const granted = await hasGltaAccess();
      settle(() => (granted ? "granted" : "denied"));
    } catch {
      // A screen that was open stays open.
      settle((before) => (before === "loading" ? "error" : before));
    }
  }, [account]);

  useFocusEffect(
    useCallback(() => {
      void check();
    }, [check]),
  );

  const recheck = useCallback(() => {
    setStatus("loading");
    void check();
  }, [check]);
  useBackOnline(status === "error", recheck);
  return { status, recheck };
}
