/*
 * Passes the app world down by context; the default null marks a missing provider, which the hook
 * turns into an error.
 */
import { createContext, use } from "react";
import type { AppWorldContextValue } from "./types";

export const AppWorldContext = createContext<AppWorldContextValue | null>(null);

/** Which federation's data the app shows. */
export function useAppWorld(): AppWorldContextValue {
  const value = use(AppWorldContext);
  if (!value) throw new Error("useAppWorld requires AppWorldProvider");
  return value;
}
