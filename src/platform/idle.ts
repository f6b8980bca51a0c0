/** Runs the work once running interactions and animations have had their turn; returns the way to call it off. */
export function whenIdle(work: () => void): () => void {
  if (typeof globalThis.requestIdleCallback !== "function") {
    const timer = setTimeout(work, 0);
    return () => clearTimeout(timer);
  }
  const request = globalThis.requestIdleCallback(work, { timeout: 2_000 });
  return () => globalThis.cancelIdleCallback(request);
}
