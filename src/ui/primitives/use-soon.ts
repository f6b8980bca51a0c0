import { useDeferredValue } from "react";

/**
 * False in the first picture of a component, true right after it. What waits for it is drawn in slices, between which the
 * phone answers: a tap shows the new screen's frame at once, however much will stand in it.
 */
export const useSoon = (): boolean => useDeferredValue(true, false);
