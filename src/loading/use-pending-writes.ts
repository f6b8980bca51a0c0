import { useState } from "react";
import { useT } from "@/i18n/provider";
import { tellFailure } from "./tell-failure";

export interface PendingWrites<State> {
  /** What the user asked for and is not stored yet, by record. It lies over whatever was loaded. */
  pending: ReadonlyMap<string, State>;
  /**
   * Shows `state` until `store` has ended, which also changes what was loaded. False when it failed: then what was
   * loaded shows again.
   */
  write: (key: string, state: State, store: () => Promise<unknown>) => Promise<boolean>;
}

/**
 * Lets a switch or an answer follow the finger and not the connection. With `tells`, for a screen that has no place for
 * it, a dialog says why something could not be stored.
 */
export function usePendingWrites<State>({ tells = false } = {}): PendingWrites<State> {
  const t = useT();
  const [pending, setPending] = useState<ReadonlyMap<string, State>>(new Map());

  const write = async (key: string, state: State, store: () => Promise<unknown>) => {
    setPending((before) => new Map(before).set(key, state));
    const failure = await store().then(
      () => null,
      (error: unknown) => error ?? new Error(),
    );
    setPending((before) =>
      // A newer write to the same record is still under way.
      before.get(key) === state ? new Map([...before].filter(([other]) => other !== key)) : before,
    );
    if (failure && tells) void tellFailure(failure, t);
    return !failure;
  };
  return { pending, write };
}
