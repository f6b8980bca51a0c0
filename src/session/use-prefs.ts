import { useEffect, useState } from "react";
import { DEFAULT_PREFS, loadStoredPrefs, savePref } from "./prefs";
import type { Prefs } from "./types";

export interface PrefsAccess {
  prefs: Prefs;
  /** False while `prefs` may still be the defaults. */
  ready: boolean;
  set: <K extends keyof Prefs>(field: K, value: Prefs[K]) => void;
}

/** The device's preferences as read when the caller appeared, with its own changes. */
export function usePrefs(): PrefsAccess {
  const [stored, setStored] = useState<Partial<Prefs> | null>(null);
  const [changed, setChanged] = useState<Partial<Prefs>>({});

  useEffect(() => {
    void loadStoredPrefs().then(setStored);
  }, []);

  return {
    prefs: { ...DEFAULT_PREFS, ...stored, ...changed },
    ready: stored !== null,
    set: (field, value) => {
      setChanged((before) => ({ ...before, [field]: value }));
      void savePref(field, value);
    },
  };
}
