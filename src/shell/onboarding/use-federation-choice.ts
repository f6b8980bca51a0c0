/*
 * Reads the stored federation choice whenever the screen gains focus and writes each change back.
 * The stored list is shown first, then once more with the linked federations. A change updates the
 * screen at once and is stored in the background, and from then on late readings of the list are
 * dropped until the next focus.
 */
import { useFocusEffect } from "expo-router";
import { useCallback, useRef, useState } from "react";
import {
  ANGEBUNDEN,
  ladeNurZaehlen,
  ladeVerbaende,
  speichereNurZaehlen,
  speichereVerbaende,
  type VerbandKey,
} from "@/session/federations";
import { ergaenzeZweck, type LinkingStep, ladeVerbaendeMitVerknuepfung } from "@/session/purpose";
import { syncVerbandInteresse } from "./interest-sync";
import { toggled } from "./selection";

const isStep = (key: VerbandKey): key is LinkingStep => ANGEBUNDEN.includes(key);

/**
 * `added` is null when a federation was taken out. The list is stored before the sync is called,
 * and a failed step stops the ones after it.
 */
async function keep(chosen: readonly VerbandKey[], added: VerbandKey | null): Promise<void> {
  await speichereVerbaende(chosen);
  if (added && isStep(added)) await ergaenzeZweck(added);
  await syncVerbandInteresse();
}

async function keepOnlyCounting(on: boolean): Promise<void> {
  await speichereNurZaehlen(on);
  if (on) await ergaenzeZweck("fun");
}

/**
 * A rejected write is swallowed; the screen keeps showing the new choice.
 */
const inBackground = (work: Promise<void>): void => void work.catch(() => undefined);

/** Where the person plays, as chosen on this device, and every change to it. */
export function useFederationChoice() {
  // Null until read: a choice made before that would overwrite the stored one.
  const [chosen, setChosen] = useState<VerbandKey[] | null>(null);
  const [countOnly, setCountOnly] = useState(false);
  const isChanged = useRef(false);

  useFocusEffect(
    useCallback(() => {
      let inFocus = true;
      // Every focus starts afresh, so a list changed elsewhere can show again.
      isChanged.current = false;
      const show = (keys: VerbandKey[]) => {
        // Without the second check, a slow answer would undo a toggle made while it was on its
        // way.
        if (inFocus && !isChanged.current) setChosen(keys);
      };
      // The links come from the backend, which may take its time.
      void ladeVerbaende().then(show).then(ladeVerbaendeMitVerknuepfung).then(show);
      void ladeNurZaehlen().then((on) => inFocus && setCountOnly(on));
      return () => {
        inFocus = false;
      };
    }, []),
  );

  const umschalten = (key: VerbandKey) => {
    // Nothing has been read yet, so the toggle is ignored.
    if (!chosen) return;
    const next = toggled(chosen, key);
    isChanged.current = true;
    setChosen(next);
    // The key is in the new list only if this toggle added it.
    inBackground(keep(next, next.includes(key) ? key : null));
  };
  const nurZaehlenSetzen = (on: boolean) => {
    setCountOnly(on);
    inBackground(keepOnlyCounting(on));
  };
  return { gewaehlt: chosen ?? [], nurZaehlen: countOnly, umschalten, nurZaehlenSetzen };
}
