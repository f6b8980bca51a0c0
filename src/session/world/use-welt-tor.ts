import { useIsLate } from "@/common/use-is-late";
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
  const isOverdue = useIsLate(WELT_BEREIT_NOTAUSGANG_MS, !ready);
  const zustand = weltTorZustand(world, available, ready || isOverdue);
  return { zustand, bereit: zustand === "bereit", gesperrt: zustand === "gesperrt" };
}
