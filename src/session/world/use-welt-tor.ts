import { useEffect, useState } from "react";
import { useAppWorld } from "../app-world";
import type { AppWorld } from "../types";
import { type WorldGateState, weltTorZustand } from "./world-access";
import { WELT_BEREIT_NOTAUSGANG_MS } from "./world-state";

export interface WorldGate {
  zustand: WorldGateState;
  bereit: boolean;
  gesperrt: boolean;
}

/** Whether a screen of this world may show itself. It does not wait for ever to learn that. */
export function useWeltTor(world: AppWorld): WorldGate {
  const { available, ready } = useAppWorld();
  const [waitedEnough, setWaitedEnough] = useState(false);

  useEffect(() => {
    if (ready) return;
    const timer = setTimeout(() => setWaitedEnough(true), WELT_BEREIT_NOTAUSGANG_MS);
    return () => clearTimeout(timer);
  }, [ready]);

  const zustand = weltTorZustand(world, available, ready || waitedEnough);
  return { zustand, bereit: zustand === "bereit", gesperrt: zustand === "gesperrt" };
}
