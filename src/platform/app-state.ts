import { AppState } from "react-native";

export type AppPhase = "active" | "background";

const phaseOf = (state: string): AppPhase => (state === "active" ? "active" : "background");

/** Calls back on every change between foreground and background; returns the way to stop. */
export function onAppPhase(listener: (phase: AppPhase) => void): () => void {
  const subscription = AppState.addEventListener("change", (state) => listener(phaseOf(state)));
  return () => subscription.remove();
}
