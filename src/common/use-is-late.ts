import { useEffect, useState } from "react";

/** True once something has been waited for that long. */
export function useIsLate(afterMs: number, isWaiting = true): boolean {
  const [isLate, setLate] = useState(false);
  useEffect(() => {
    if (!isWaiting) return;
    const timer = setTimeout(() => setLate(true), afterMs);
    return () => clearTimeout(timer);
  }, [afterMs, isWaiting]);
  return isLate;
}
