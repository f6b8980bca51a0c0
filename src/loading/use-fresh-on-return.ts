import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";
import { onAppPhase } from "@/platform/app-state";
import type { Load } from "./use-load";

/**
 * For what others change while the phone is in a pocket: reads it again when the app comes back to its screen. Where
 * that fails, or the user has changed something meanwhile, what is shown stays.
 */
export function useFreshOnReturn<T>({ data, change }: Load<T>, read: () => Promise<T>): void {
  const isFocused = useIsFocused();
  const refresh = useEffectEvent(() =>
    read().then(
      (fresh) => change((now) => (now === data ? fresh : now)),
      () => undefined,
    ),
  );
  useEffect(() => {
    if (isFocused) return onAppPhase((phase) => void (phase === "active" && refresh()));
  }, [isFocused]);
}
