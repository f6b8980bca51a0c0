import { Listeners } from "@/common/listeners";
import type { AppPhase } from "./app-state";

const changes = new Listeners<AppPhase>();

export const onAppPhase = changes.subscribe;

/** Moves the app to the foreground or background, as a person would. */
export const setAppPhase = (phase: AppPhase): void => changes.tell(phase);
