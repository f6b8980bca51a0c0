export interface LatestWrites<State> {
  /** Writes `state`, or lets it wait for the write under way: of several that wait, only the last one is written. */
  set: (key: string, state: State) => Promise<void>;
  /** What was asked for and is not stored yet. It lies over every answer that arrives meanwhile. */
  pending: (key: string) => State | undefined;
}

interface Lane<State> {
  state: State;
  running: Promise<void>;
}

/** One writer for each key, so that the last state asked for wins. A failure drops what waits, and rejects. */
export function latestWrites<State>(
  write: (key: string, state: State) => Promise<void>,
): LatestWrites<State> {
  const lanes = new Map<string, Lane<State>>();

  async function writeUntilDone(key: string, lane: Lane<State>): Promise<void> {
    try {
      let written: State;
      do {
        written = lane.state;
        await write(key, written);
      } while (lane.state !== written);
    } finally {
      lanes.delete(key);
    }
  }

  return {
    set(key, state) {
      const open = lanes.get(key);
      if (open) {
        open.state = state;
        return open.running;
      }
      const lane: Lane<State> = { state, running: Promise.resolve() };
      lanes.set(key, lane);
      lane.running = writeUntilDone(key, lane);
      return lane.running;
    },
    pending: (key) => lanes.get(key)?.state,
  };
}
