import { useEffect, useEffectEvent } from "react";
import { onAppPhase } from "@/platform/app-state";
import { isMonotonicInSleep, monotonicNow } from "@/platform/clock";
import { type ClockReading, clockSetBy } from "./clock";

const read = (): ClockReading => ({ wall: Date.now(), steady: monotonicNow() });

/** Calls back when the phone's clock was set while the screen is open, with the milliseconds it was put forward. */
export function useClockSet(onSet: (by: number) => void): void {
  const tell = useEffectEvent(onSet);
  useEffect(() => {
    let last = read();
    let isAway = false;
    const look = () => {
      const now = read();
      const by = clockSetBy(last, now, isAway && !isMonotonicInSleep);
      last = now;
      if (by !== 0) tell(by);
    };
    const timer = setInterval(look, 1000);
    const stop = onAppPhase((phase) => {
      look();
      isAway = phase === "background";
    });
    return () => {
      clearInterval(timer);
      stop();
    };
  }, []);
}
