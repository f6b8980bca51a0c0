import { useEffect, useState, useSyncExternalStore } from "react";
import { useT } from "@/i18n/provider";
import { onAppPhase } from "@/platform/app-state";
import { haptics } from "@/platform/haptics";
import type { Prefs } from "@/session/types";
import type { LiveMatch } from "./live-match";
import { PointEntry } from "./point-entry";

/** The taps of one visit to the screen. Leaving it, or the app, logs an outcome whose shot is still being asked for. */
export function usePointEntry(live: LiveMatch, prefs: Prefs) {
  const t = useT();
  const [entry] = useState(() => {
    const haptic = () => prefs.haptics && haptics.impact("medium");
    return new PointEntry(live, { confirmMode: prefs.confirmMode, haptic }, t);
  });
  const view = useSyncExternalStore(entry.subscribe, entry.current, entry.current);

  useEffect(() => {
    void entry.resume();
    const stopListening = onAppPhase((phase) => {
      if (phase === "background") entry.commitDetail();
    });
    return () => {
      stopListening();
      entry.leave();
    };
  }, [entry]);

  return { entry, ...view };
}
