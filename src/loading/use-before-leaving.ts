import { useEffect, useEffectEvent } from "react";
import { onAppPhase } from "@/platform/app-state";

/** Runs `save` when the screen is left and when the app is: what waits to be stored might not get another chance. */
export function useBeforeLeaving(save: () => void): void {
  const saveNow = useEffectEvent(save);
  useEffect(() => {
    const stop = onAppPhase((phase) => {
      if (phase === "background") saveNow();
    });
    return () => {
      stop();
      saveNow();
    };
  }, []);
}
