import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef } from "react";
import { leereAlleMemos } from "@/backend/memo";
import { FRISCHE_DROSSEL_MS, isOtherDay, sollNeuLaden } from "@/backend/reload";
import { onNewDay } from "@/i18n/use-today";

/**
 * Loads something. Whoever answers `false` could not, and is asked again at the next focus. `isNewDay` says that
 * nothing but the date asks for it.
 */
type Loader = (isNewDay?: boolean) => unknown;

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
 * Another function counts as other data and runs whatever the time; so does another day.
 */
export function useFocusReload(laden: Loader, minIntervalMs = FRISCHE_DROSSEL_MS): void {
  const stand = useRef<{ zuletzt: number | null; geladen: Loader | null }>({ zuletzt: null, geladen: null });
  const focused = useRef(false);

  const neuLaden = useCallback(
    async (isNewDay = false) => {
      const before = stand.current.zuletzt;
      const run = { zuletzt: Date.now() as number | null, geladen: laden };
      stand.current = run;
      // What stays on the screen is still as old as it was.
      if ((await laden(isNewDay)) === false) run.zuletzt = isNewDay ? before : null;
    },
    [laden],
  );

  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      const loadIfOld = () => {
        const { zuletzt, geladen } = stand.current;
        const jetzt = Date.now();
        const isOther = geladen !== laden;
        if (!sollNeuLaden(zuletzt, jetzt, isOther, minIntervalMs)) return;
        void neuLaden(!isOther && zuletzt !== null && isOtherDay(zuletzt, jetzt));
      };
      // The tap that led here is answered first: what is known already would be worked out at once.
      let start = setTimeout(loadIfOld, 0);
      const stop = onNewDay(() => {
        start = setTimeout(loadIfOld, 0);
      });
      return () => {
        focused.current = false;
        clearTimeout(start);
        stop();
      };
    }, [neuLaden, minIntervalMs]),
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
