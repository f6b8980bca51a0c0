import { useDeferredValue, useLayoutEffect, useState } from "react";

/**
 * False in the first picture of a component, true right after it. What waits for it is drawn in slices, between which the
 * phone answers: a tap shows the new screen's frame at once, however much will stand in it.
 */
export const useSoon = (): boolean => useDeferredValue(true, false);

/**
 * For a placeholder that gives way to a screen frame of its own: true once that one is drawn, content and all. Without
 * it the placeholder would go first, and leave a blank screen.
 */
export function useDrawn(isKnown: boolean): boolean {
  const [isDue, setDue] = useState(false);
  // What arrives in a transition is only deferred when it comes anew, as a change of its own.
  useLayoutEffect(() => setDue(isKnown), [isKnown]);
  return useDeferredValue(isDue) && isKnown;
}
