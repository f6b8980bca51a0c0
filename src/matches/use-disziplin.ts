import { useEffect, useSyncExternalStore } from "react";
import type { DisziplinWahl } from "./discipline";
import { beiDisziplinWahl, disziplinWahl, ladeDisziplinWahl, setDisziplinWahl } from "./discipline-choice";

export interface DisziplinAccess {
  disziplin: DisziplinWahl;
  setDisziplin: (choice: DisziplinWahl) => void;
}

/** The one choice of discipline that all statistics share. */
export function useDisziplin(): DisziplinAccess {
  const disziplin = useSyncExternalStore(beiDisziplinWahl, disziplinWahl, disziplinWahl);
  useEffect(() => void ladeDisziplinWahl(), []);
  return { disziplin, setDisziplin: setDisziplinWahl };
}
