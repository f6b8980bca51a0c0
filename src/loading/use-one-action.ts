import { useRef, useState } from "react";
import { useT } from "@/i18n/provider";
import { tellFailure } from "./tell-failure";

export interface OneAction {
  /** Which action runs. */
  busy: string | null;
  /** Runs the work and tells when it fails. False when it failed, or when another action is still running. */
  run: (key: string, work: () => Promise<unknown>) => Promise<boolean>;
}

/** For the actions of a list's rows, of which only one runs at a time. */
export function useOneAction(): OneAction {
  const t = useT();
  const running = useRef(false);
  const [busy, setBusy] = useState<string | null>(null);

  const attempt = async (work: () => Promise<unknown>): Promise<unknown> => {
    try {
      await work();
      return null;
    } catch (error) {
      return error ?? new Error();
    }
  };

  const run = async (key: string, work: () => Promise<unknown>): Promise<boolean> => {
    if (running.current) return false;
    running.current = true;
    setBusy(key);
    const error = await attempt(work);
    running.current = false;
    setBusy(null);
    if (error) await tellFailure(error, t);
    return !error;
  };
  return { busy, run };
}
