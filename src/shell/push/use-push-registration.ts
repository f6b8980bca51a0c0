import { useEffect } from "react";
import { useAuth } from "@/session/use-auth";
import { keepRegistered } from "./registration";

/** Keeps this device registered for the signed-in account, again with every renewed session. */
export function usePushRegistration(): void {
  const { session } = useAuth();
  useEffect(() => {
    if (!session) return;
    let isOver = false;
    void keepRegistered(() => isOver);
    return () => {
      isOver = true;
    };
  }, [session]);
}
