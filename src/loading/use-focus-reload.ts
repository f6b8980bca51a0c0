import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef } from "react";
import { leereAlleMemos } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS, isOtherDay, sollNeuLaden } from "@/backend/reload";
import { onNewDay } from "@/i18n/use-today";
import { onAppPhase } from "@/platform/app-state";

/**
 * Loads something. Whoever answers `false` could not, and is asked again at the next focus. `isQuiet` says that nobody
 * has tapped for it: the day is another, or the app came back to the screen.
 */
type Loader = (isQuiet?: boolean) => unknown;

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
 * Runs `laden` when the screen gains the focus, at most once in `minIntervalMs`, and with every pull-to-refresh. So it
 * does when the app comes back to the screen, where `onReturnMs` counts. Another function counts as other data and runs
 * whatever the time; so does another day.
 */
export function useFocusReload(
  laden: Loader,
  minIntervalMs = FRISCHE_DROSSEL_MS,
  onReturnMs = minIntervalMs,
): void {
  const stand = useRef<{ zuletzt: number | null; geladen: Loader | null }>({ zuletzt: null, geladen: null });
  const focused = useRef(false);

  const neuLaden = useCallback(
    async (isQuiet = false) => {
      const before = stand.current.zuletzt;
      const run = { zuletzt: Date.now() as number | null, geladen: laden };
      stand.current = run;
      // What stays on the screen is still as old as it was.
      if ((await laden(isQuiet)) === false) run.zuletzt = isQuiet ? before : null;
    },
    [laden],
  );

  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      const loadIfOld = (isReturn: boolean) => {
        const { zuletzt, geladen } = stand.current;
        const jetzt = Date.now();
        const isOther = geladen !== laden;
        if (!sollNeuLaden(zuletzt, jetzt, isOther, isReturn ? onReturnMs : minIntervalMs)) return;
        void neuLaden(!isOther && zuletzt !== null && (isReturn || isOtherDay(zuletzt, jetzt)));
      };
      // The tap that led here is answered first: what is known already would be worked out at once.
      let start = setTimeout(loadIfOld, 0, false);
      const lookAgain = () => {
        clearTimeout(start);
        start = setTimeout(loadIfOld, 0, true);
      };
      const stops = [onNewDay(lookAgain), onAppPhase((phase) => void (phase === "active" && lookAgain()))];
      return () => {
        focused.current = false;
        clearTimeout(start);
        for (const stop of stops) stop();
      };
    }, [neuLaden, minIntervalMs, onReturnMs]),
  );
  useParticipation(neuLaden, () => focused.current);
}

/** Runs `laden` with every pull-to-refresh and every new day while the screen has the focus, and at no other time. */
export function useRefreshTeilnahme(laden: Loader): void {
  const focused = useRef(false);
  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      const stop = onNewDay(() => void laden(true));
      return () => {
        focused.current = false;
        stop();
      };
    }, [laden]),
  );
  useParticipation(laden, () => focused.current);
}

/** Pull-to-refresh: loads everything on the focused screen afresh. One failure does not stop the others. */
export async function alleWidgetsNeuLaden(): Promise<void> {
  leereAlleMemos();
  const visible = [...participants].filter(({ isFocused }) => isFocused());
  await Promise.allSettled(visible.map(async ({ laden }) => laden()));
}
