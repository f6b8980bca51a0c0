import type { ReactNode } from "react";

// A browser recognises taps and scrolling itself, and the gesture library would double the size of the start.
export const GestureRoot = ({ children }: { children: ReactNode }) => children;
