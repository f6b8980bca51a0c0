import { useFocusEffect } from "expo-router";
import { useCallback, useEffect, useRef } from "react";
import { leereAlleMemos } from "@/backend/memo";
import { sollNeuLaden } from "@/backend/reload";

type Loader = () => unknown;

interface Participant {
  laden: Loader;
  imFokus: () => boolean;
}

/** Who reloads when the user pulls to refresh. */
const teilnehmer = new Set<Participant>();

function useTeilnahme(laden: Loader, imFokus: () => boolean): void {
  useEffect(() => {
    const eintrag = { laden, imFokus };
    teilnehmer.add(eintrag);
    return () => void teilnehmer.delete(eintrag);
  }, [laden]);
}

/**
 * Runs `laden` when the screen gains the focus, at most once a minute, and with every pull-to-refresh. Another
 * function counts as other data and runs at once.
 */
export function useFocusReload(laden: Loader): void {
  const stand = useRef<{ zuletzt: number | null; geladen: Loader | null }>({ zuletzt: null, geladen: null });
  const fokus = useRef(false);

  const neuLaden = useCallback(() => {
    stand.current = { zuletzt: Date.now(), geladen: laden };
    return laden();
  }, [laden]);

  useFocusEffect(
    useCallback(() => {
      fokus.current = true;
      const { zuletzt, geladen } = stand.current;
      if (sollNeuLaden(zuletzt, Date.now(), geladen !== laden)) void neuLaden();
      return () => {
        fokus.current = false;
      };
    }, [neuLaden]),
  );
  useTeilnahme(neuLaden, () => fokus.current);
}

/** Runs `laden` with every pull-to-refresh while the screen has the focus, and at no other time. */
export function useRefreshTeilnahme(laden: Loader): void {
  const fokus = useRef(false);
  useFocusEffect(
    useCallback(() => {
      fokus.current = true;
      return () => {
        fokus.current = false;
      };
    }, []),
  );
  useTeilnahme(laden, () => fokus.current);
}

/** Pull-to-refresh: loads everything on the focused screen afresh. One failure does not stop the others. */
export async function alleWidgetsNeuLaden(): Promise<void> {
  leereAlleMemos();
  const sichtbare = [...teilnehmer].filter(({ imFokus }) => imFokus());
  await Promise.allSettled(sichtbare.map(async ({ laden }) => laden()));
}
