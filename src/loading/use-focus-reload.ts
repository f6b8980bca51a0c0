import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef } from "react";
import { leereAlleMemos } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS, sollNeuLaden } from "@/backend/reload";
import { onAppPhase } from "@/platform/app-state";

/** Loads something. Whoever answers `false` could not, and is asked again at the next focus. */
type Loader = () => unknown;

interface Participant {
  laden: Loader;
  isFocused: () => boolean;
}

/** Who reloads when the user pulls to refresh. */
const participants = new Set<Participant>();

function useParticipation(laden: Loader, isFocused: () => boolean): void {
  useEffect(() => {
    const eintrag = { laden, isFocused };
    participants.add(eintrag);
    return () => void participants.delete(eintrag);
  }, [laden]);
}

/**
 * Runs `laden` when the screen gains the focus, at most once in `minIntervalMs`, and with every pull-to-refresh.
 * Another function counts as other data and runs whatever the time.
 */
export function useFocusReload(laden: Loader, minIntervalMs = FRISCHE_DROSSEL_MS): void {
  const stand = useRef<{ zuletzt: number | null; geladen: Loader | null }>({ zuletzt: null, geladen: null });
  const focused = useRef(false);

  const neuLaden = useCallback(async () => {
    const run = { zuletzt: Date.now() as number | null, geladen: laden };
    stand.current = run;
    if ((await laden()) === false) run.zuletzt = null;
  }, [laden]);

  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      // The tap that led here is answered first: what is known already would be worked out at once.
      const start = setTimeout(() => {
        const { zuletzt, geladen } = stand.current;
        if (sollNeuLaden(zuletzt, Date.now(), geladen !== laden, minIntervalMs)) void neuLaden();
      }, 0);
      return () => {
        focused.current = false;
        clearTimeout(start);
      };
    }, [neuLaden, minIntervalMs]),
  );
  useParticipation(neuLaden, () => focused.current);
}

/** Runs `laden` with every pull-to-refresh while the screen has the focus, and at no other time. */
export function useRefreshTeilnahme(laden: Loader): void {
  const focused = useRef(false);
  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      return () => {
        focused.current = false;
      };
    }, []),
  );
  useParticipation(laden, () => focused.current);
}

/** On the first return to the app on another day, what is on the screen is still yesterday's. */
export function useNewDay(): void {
  useEffect(() => {
    let day = new Date().toDateString();
    return onAppPhase((phase) => {
      const today = new Date().toDateString();
      if (phase !== "active" || today === day) return;
      day = today;
      void alleWidgetsNeuLaden();
    });
  }, []);
}

/** Pull-to-refresh: loads everything on the focused screen afresh. One failure does not stop the others. */
export async function alleWidgetsNeuLaden(): Promise<void> {
  leereAlleMemos();
  const visible = [...participants].filter(({ isFocused }) => isFocused());
  await Promise.allSettled(visible.map(async ({ laden }) => laden()));
}
