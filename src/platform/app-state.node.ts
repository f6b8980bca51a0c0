import type { AppPhase } from "./app-state";

let current: AppPhase = "active";
const listeners = new Set<(phase: AppPhase) => void>();

export const appPhase = (): AppPhase => current;

export function onAppPhase(listener: (phase: AppPhase) => void): () => void {
  listeners.add(listener);
  return () => void listeners.delete(listener);
}

/** Moves the app to the foreground or background, as a person would. */
export function setAppPhase(phase: AppPhase): void {
  current = phase;
  for (const listener of listeners) listener(phase);
}
