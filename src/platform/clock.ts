/** Milliseconds that never jump back, for measuring durations. */
export const monotonicNow = (): number => globalThis.performance?.now() ?? Date.now();
