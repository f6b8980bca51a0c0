import { useSyncExternalStore } from "react";
import { AccessibilityInfo } from "react-native";

/**
 * A wish from the device's accessibility settings. One question and one subscription serve all components: a long
 * list shows hundreds of them.
 */
function deviceWish(
  ask: () => Promise<boolean> | undefined,
  event: "reduceMotionChanged" | "reduceTransparencyChanged",
): () => boolean {
  let wished = false;
  let asked = false;
  const components = new Set<() => void>();

  const accept = (value: boolean) => {
    if (wished === value) return;
    wished = value;
    for (const redraw of components) redraw();
  };
  const subscribe = (redraw: () => void) => {
    components.add(redraw);
    if (!asked) {
      asked = true;
      ask()?.then(accept, () => undefined);
      AccessibilityInfo.addEventListener(event, accept);
    }
    return () => components.delete(redraw);
  };
  return () =>
    useSyncExternalStore(
      subscribe,
      () => wished,
      () => false,
    );
}

// Browsers know of motion only.
export const useReduceTransparency = deviceWish(
  () => AccessibilityInfo.isReduceTransparencyEnabled?.(),
  "reduceTransparencyChanged",
);
export const useReduceMotion = deviceWish(
  () => AccessibilityInfo.isReduceMotionEnabled(),
  "reduceMotionChanged",
);
