/*
 * Runs one piece of work at a time and keeps what a screen shows of it: whether it is busy, and
 * its last failure as text. Work that rejects ends up in `error`, not with the caller of `run`.
 */
import { useRef, useState } from "react";
import { failureText } from "@/backend/failure-text";
import { useT } from "@/i18n/provider";
import type { Translate } from "@/i18n/translate";

export interface Action {
  busy: boolean;
  /** What went wrong last. */
  error: string | null;
  setError: (error: string | null) => void;
  run: (work: () => Promise<unknown>) => Promise<void>;
}

/** Something a person starts with a press. While it runs, further presses do nothing. */
export function useAction(explain: (error: unknown, t: Translate) => string = failureText): Action {
  const t = useT();
  // Changes at once, whereas `busy` waits for a render: two quick presses could both still see
  // false there.
  const running = useRef(false);
  const [busy, setBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);

  const run = async (work: () => Promise<unknown>): Promise<void> => {
    if (running.current) return;
    running.current = true;
    setBusy(true);
    setError(null);
    try {
      await work();
    } catch (failure) {
      setError(explain(failure, t));
    }
    running.current = false;
    setBusy(false);
  };

  return { busy, error, setError, run };
}
