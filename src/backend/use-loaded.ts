import { useEffect, useEffectEvent, useState } from "react";

export interface Loaded<T> {
  /** Undefined until known, null when there is nothing or it could not be read. */
  value: T | null | undefined;
  /** Reads again. What was read before stays until the new answer is there. */
  reload: () => void;
}

interface Answer<T> {
  key: string;
  run: number;
  value: T | null;
}

/**
 * Loads what `key` names, and nothing without one. Answers for another key, or for a screen that has gone, are
 * dropped. `onLoaded` gets each answer once.
 */
export function useLoaded<T>(
  key: string | null,
  load: () => Promise<T | null>,
  onLoaded?: (value: T) => void,
): Loaded<T> {
  const [run, setRun] = useState(0);
  const [answer, setAnswer] = useState<Answer<T> | null>(null);
  const start = useEffectEvent(load);
  const deliver = useEffectEvent((value: T) => onLoaded?.(value));

  useEffect(() => {
    if (key === null) return;
    let current = true;
    const take = (value: T | null) => {
      if (!current) return;
      setAnswer({ key, run, value });
      if (value !== null) deliver(value);
    };
    start().then(take, () => take(null));
    return () => {
      current = false;
    };
  }, [key, run]);

  const reload = () => setRun((before) => before + 1);
  if (key === null) return { value: null, reload };
  const known = answer?.key === key ? answer : null;
  return { value: known?.run === run ? known.value : (known?.value ?? undefined), reload };
}
