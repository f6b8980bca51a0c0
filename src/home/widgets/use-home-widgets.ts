/*
 * Gives a component the user's widget list and the function that saves a new one. Mounting starts
 * a load, and the shared store then re-renders the hook on each change.
 */
import { useEffect, useState, useSyncExternalStore } from "react";
import { useAppWorld } from "@/session/app-world";
import { cachedHomeWidgets, loadHomeWidgets, setHomeWidgets, subscribeHomeWidgets } from "./widget-store";
import { type HomeWidgetKey, vorgabe } from "./widgets";

/** The user's own choice of overview blocks, in order; null until known. */
export function useHomeWidgets(): {
  liste: readonly HomeWidgetKey[] | null;
  speichern: (list: readonly HomeWidgetKey[]) => void;
} {
  const { available } = useAppWorld();
  const stored = useSyncExternalStore(subscribeHomeWidgets, cachedHomeWidgets, cachedHomeWidgets);
  const [looked, setLooked] = useState(false);

  useEffect(() => {
    void loadHomeWidgets().then(() => setLooked(true));
  }, []);

  // Only null falls back, so a stored empty list stays empty; the default waits until loading has
  // ended.
  return { liste: stored ?? (looked ? vorgabe(available) : null), speichern: setHomeWidgets };
}
