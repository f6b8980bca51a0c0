import { Listeners } from "@/common/listeners";
import type { AppPhase } from "./app-state";

let current: AppPhase = "active";
const changes = new Listeners<AppPhase>();

export const appPhase = (): AppPhase => current;
export const onAppPhase = changes.subscribe;

/** Moves the app to the foreground or background, as a person would. */
export function setAppPhase(phase: AppPhase): void {
  current = phase;
  changes.tell(phase);
}
