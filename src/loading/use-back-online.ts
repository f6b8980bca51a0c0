import { useEffect } from "react";
import { onNetworkChange } from "@/platform/network";

/** Loads what is missing as soon as there is a connection again. */
export function useBackOnline(missing: boolean, laden: () => unknown): void {
  useEffect(() => {
    if (!missing) return;
    return onNetworkChange((online) => {
      if (online) void laden();
    });
  }, [missing, laden]);
}
