import { activateKeepAwakeAsync, deactivateKeepAwake } from "expo-keep-awake";
import { onAppPhase } from "./app-state";

/** Keeps the screen on until the returned function is called. */
export function keepAwake(tag: string): () => void {
  const activate = () => void activateKeepAwakeAsync(tag).catch(() => undefined);
  activate();
  // A browser lets the screen go when it is left, for a phone call too.
  const stopListening = onAppPhase((phase) => {
    if (phase === "active") activate();
  });
  return () => {
    stopListening();
    void deactivateKeepAwake(tag).catch(() => undefined);
  };
}
