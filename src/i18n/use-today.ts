import { useSyncExternalStore } from "react";
import { todayUtc } from "@/common/days";
import { Listeners } from "@/common/listeners";
import { onAppPhase } from "@/platform/app-state";
import { viennaToday } from "./dates";
import { heuteLokal, relativeTime, type TimeValue } from "./formats";
import { useI18n } from "./provider";

// React keeps what a component once read from the clock. Whatever is drawn and depends on the time asks for it here.

const MINUTE_MS = 60_000;

const looks = new Listeners();
let isWatching = false;

/** Calls back every minute, and when the app comes back to the front. */
function onMinute(listener: () => void): () => void {
  if (!isWatching) {
    isWatching = true;
    setInterval(() => looks.tell(), MINUTE_MS);
    onAppPhase((phase) => void (phase === "active" && looks.tell()));
  }
  return looks.subscribe(listener);
}

/** The day here, in Vienna and in Greenwich, whose day the backend's calendar goes by. They begin at different times. */
const days = (): string => [heuteLokal(), viennaToday(), todayUtc()].join();

/** Calls back when a day begins, or when the app comes back on another day than it was left on. */
export function onNewDay(listener: () => void): () => void {
  let known = days();
  return onMinute(() => {
    const now = days();
    if (now === known) return;
    known = now;
    listener();
  });
}

/** The calendar day on this device. */
export const useToday = (): string => useSyncExternalStore(onMinute, heuteLokal);

/** The day that matches and meetings of the ÖTV are compared with. */
export const useViennaToday = (): string => useSyncExternalStore(onMinute, viennaToday);

const minute = (): number => Math.floor(Date.now() / MINUTE_MS);
const momentIn = (_minute: number) => new Date();

/** The moment for rules that take one; another with every minute. */
export const useNow = (): Date => momentIn(useSyncExternalStore(onMinute, minute));

/** How long ago something was, as `relativeTime` says it. */
export function useAge(time: TimeValue, isInSentence = false): string {
  const { lang } = useI18n();
  return useSyncExternalStore(onMinute, () => relativeTime(time, lang, isInSentence));
}
