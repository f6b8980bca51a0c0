import { useState } from "react";

export interface PendingWrites<State> {
  /** What the user asked for and is not stored yet, by record. It lies over whatever was loaded. */
  pending: ReadonlyMap<string, State>;
  /**
   * Shows `state` until `store` has ended, which also changes what was loaded. False when it failed: then what was
   * loaded shows again.
   */
  write: (key: string, state: State, store: () => Promise<unknown>) => Promise<boolean>;
}

/** Lets a switch or an answer follow the finger and not the connection. */
export function usePendingWrites<State>(): PendingWrites<State> {
  const [pending, setPending] = useState<ReadonlyMap<string, State>>(new Map());

  const write = async (key: string, state: State, store: () => Promise<unknown>) => {
    setPending((before) => new Map(before).set(key, state));
    const isStored = await store().then(
      () => true,
      () => false,
    );
    setPending((before) =>
      // A newer write to the same record is still under way.
      before.get(key) === state ? new Map([...before].filter(([other]) => other !== key)) : before,
    );
    return isStored;
  };
  return { pending, write };
}
