/** A phone's own buttons forgive a finger that slides on them. */
export const keepSlidingTaps =
  (_keys: unknown): (() => void) =>
  () =>
    undefined;
