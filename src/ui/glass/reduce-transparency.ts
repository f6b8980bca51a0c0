/*
 * Shares the device's wish for less transparency among all components that ask for it. The first
 * subscriber starts listening, the last one to leave stops it, and a change redraws each of them.
 */
import { useSyncExternalStore } from "react";
import { AccessibilityInfo } from "react-native";

// One subscription serves all panels: a long list shows hundreds of them.
let reduced = false;
let stop: (() => void) | null = null;
const panels = new Set<() => void>();

function store(value: unknown) {
  // An unchanged answer wakes nobody.
  if (reduced === !!value) return;
  reduced = !!value;
  for (const redraw of panels) redraw();
}

function listen(): () => void {
  // The first answer arrives later and cannot be cancelled, so this flag discards it once
  // listening has stopped.
  let listening = true;
  const accept = (value: unknown) => listening && store(value);
  // Browsers offer neither the question nor the event.
  AccessibilityInfo.isReduceTransparencyEnabled?.().then(accept, () => undefined);
  const subscription = AccessibilityInfo.addEventListener("reduceTransparencyChanged", accept);
  return () => {
    listening = false;
    subscription?.remove();
  };
}

function subscribe(redraw: () => void) {
  panels.add(redraw);
  stop ??= listen();
  return () => {
    panels.delete(redraw);
    if (panels.size > 0) return;
    stop?.();
    stop = null;
  };
}

export const useReduceTransparency = (): boolean =>
  useSyncExternalStore(
    subscribe,
    () => reduced,
    () => false,
  );
