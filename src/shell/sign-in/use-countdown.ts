import { useEffect, useState } from "react";

const now = (): number => Date.now();

/** Seconds left until zero, and a way to start again. Time goes on while the app sleeps. */
export function useCountdown(seconds: number): [left: number, restart: () => void] {
  const [end, setEnd] = useState(() => now() + seconds * 1000);
  const [left, setLeft] = useState(seconds);

  useEffect(() => {
    const tick = () => {
      const rest = Math.max(0, Math.round((end - now()) / 1000));
      setLeft(rest);
      if (rest === 0) clearInterval(timer);
    };
    const timer = setInterval(tick, 1000);
    tick();
    return () => clearInterval(timer);
  }, [end]);

  return [left, () => setEnd(now() + seconds * 1000)];
}
