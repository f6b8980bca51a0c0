/** Milliseconds that never jump back, for measuring durations. */
export const monotonicNow = (): number => globalThis.performance?.now() ?? Date.now();

/** Elsewhere they stand still while the device sleeps. */
export const isMonotonicInSleep = process.env.EXPO_OS === "ios";
