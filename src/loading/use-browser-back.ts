import { useIsFocused } from "expo-router";
import { useEffect, useEffectEvent } from "react";
import { holdBrowserBack } from "@/platform/browser-back";

/** Takes the browser's back button while it `isHeld` and the screen has the focus. From one above it, back leads here. */
export function useBrowserBack(isHeld: boolean, onBack: () => void): void {
  const back = useEffectEvent(onBack);
  const holds = useIsFocused() && isHeld;
  useEffect(() => (holds ? holdBrowserBack(() => back()) : undefined), [holds]);
}
