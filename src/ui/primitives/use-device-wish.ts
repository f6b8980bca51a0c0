import { useSyncExternalStore } from "react";
import { AccessibilityInfo } from "react-native";
import { ShownValue } from "@/common/shown";

/**
 * A wish from the device's accessibility settings. One question and one subscription serve all components: a long
 * list shows hundreds of them.
 */
function deviceWish(
  ask: () => Promise<boolean> | undefined,
  event: "reduceMotionChanged" | "reduceTransparencyChanged",
): () => boolean {
  const wish = new ShownValue(false);
  const accept = (value: boolean) => wish.set(value);
  let isAsked = false;
  const subscribe = (redraw: () => void) => {
    if (!isAsked) {
      isAsked = true;
      ask()?.then(accept, () => undefined);
      AccessibilityInfo.addEventListener(event, accept);
    }
    return wish.subscribe(redraw);
  };
  return () => useSyncExternalStore(subscribe, wish.current, () => false);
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
