import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef } from "react";
import { leereAlleMemos } from "@/backend/memo";
import { sollNeuLaden } from "@/backend/reload";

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
 * Runs `laden` when the screen gains the focus, at most once a minute, and with every pull-to-refresh. Another
 * function counts as other data and runs at once.
 */
export function useFocusReload(laden: Loader): void {
  const stand = useRef<{ zuletzt: number | null; geladen: Loader | null }>({ zuletzt: null, geladen: null });
  const focused = useRef(false);

  const neuLaden = useCallback(() => {
    stand.current = { zuletzt: Date.now(), geladen: laden };
    return laden();
  }, [laden]);

  useFocusEffect(
    useCallback(() => {
      focused.current = true;
      const { zuletzt, geladen } = stand.current;
      if (sollNeuLaden(zuletzt, Date.now(), geladen !== laden)) void neuLaden();
      return () => {
        focused.current = false;
      };
    }, [neuLaden]),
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

/** Pull-to-refresh: loads everything on the focused screen afresh. One failure does not stop the others. */
export async function alleWidgetsNeuLaden(): Promise<void> {
  leereAlleMemos();
  const visible = [...participants].filter(({ isFocused }) => isFocused());
  await Promise.allSettled(visible.map(async ({ laden }) => laden()));
}
