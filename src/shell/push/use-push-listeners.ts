import { useEffect, useState } from "react";
import { onPushTap, type PushTap, takeLaunchTap } from "@/platform/notifications";
import { acceptTap } from "./taps";

/** Takes taps on notifications, the one that started the app included; returns how many there were. */
export function usePushListeners(): number {
  const [taps, setTaps] = useState(0);

  useEffect(() => {
    let isMounted = true;
    let stop: (() => void) | undefined;
    const take = (tap: PushTap): void => {
      if (acceptTap(tap)) setTaps((count) => count + 1);
    };
    const start = async (): Promise<void> => {
      const launch = await takeLaunchTap().catch(() => null);
      if (launch) take(launch);
      if (isMounted) stop = onPushTap(take);
    };
    void start();
    return () => {
      isMounted = false;
      stop?.();
    };
  }, []);

  return taps;
}
