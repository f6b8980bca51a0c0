import { useEffect, useEffectEvent, useRef, useState } from "react";

export interface Search<T> {
  /** The last answer, which stays until the next one. Null while there is no question. */
  answer: T | null;
  /** The last search failed. */
  failed: boolean;
  busy: boolean;
  /** Asks at once, also again. */
  ask: () => void;
}

const IDLE = { answer: null, failed: false, busy: false };

/** Asks once the user pauses typing. `question` names every value that `find` reads; null: there is nothing to ask. */
export function useSearch<T>(
  question: string | null,
  find: (signal: AbortSignal) => Promise<T>,
  pauseMs = 300,
): Search<T> {
  const [state, setState] = useState<Omit<Search<T>, "ask">>(IDLE);
  const [presses, setPresses] = useState(0);
  const isPressed = useRef(false);
  const search = useEffectEvent(find);

  useEffect(() => {
    const pause = isPressed.current ? 0 : pauseMs;
    isPressed.current = false;
    if (question === null) {
      setState(IDLE);
      return;
    }
    setState((before) => ({ ...before, busy: true }));
    const stop = new AbortController();
    const start = async () => {
      const found = await search(stop.signal).then(
        (answer) => ({ answer, failed: false }),
        () => ({ answer: null, failed: true }),
      );
      if (!stop.signal.aborted) setState({ ...found, busy: false });
    };
    const timer = setTimeout(() => void start(), pause);
    return () => {
      clearTimeout(timer);
      stop.abort();
    };
  }, [question, presses, pauseMs]);

  const ask = () => {
    isPressed.current = true;
    setPresses((before) => before + 1);
  };
  return { ...state, ask };
}
