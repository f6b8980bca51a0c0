import { useSyncExternalStore } from "react";
import { Listeners } from "@/common/listeners";
import { onAppPhase } from "@/platform/app-state";
import { viennaToday } from "./dates";
import { heuteLokal } from "./formats";

const LOOK_MS = 60_000;

/** The day here and in Vienna: abroad, the two begin at different times. */
const days = (): string => `${heuteLokal()} ${viennaToday()}`;

const changes = new Listeners();
let known: string | null = null;

function look(): void {
  const now = days();
  if (now === known) return;
  known = now;
  changes.tell();
}

/** Calls back when a day begins, or when the app comes back on another day than it was left on. */
export function onNewDay(listener: () => void): () => void {
  if (known === null) {
    known = days();
    setInterval(look, LOOK_MS);
    onAppPhase((phase) => void (phase === "active" && look()));
  }
  return changes.subscribe(listener);
}

/**
 * The calendar day on this device. Whatever is drawn and depends on the day asks for it here: React keeps what a
 * component once read from the clock.
 */
export const useToday = (): string => useSyncExternalStore(onNewDay, heuteLokal);

/** The moment for rules that take one; another with every new day. */
export const useNow = (): Date => momentOn(useSyncExternalStore(onNewDay, days));

const momentOn = (_days: string) => new Date();
