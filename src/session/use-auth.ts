import { createContext, use } from "react";
import type { AuthContextValue } from "./types";

export const AuthContext = createContext<AuthContextValue | null>(null);

/** Who uses the app: an account, a guest or nobody yet. */
export function useAuth(): AuthContextValue {
  const value = use(AuthContext);
  if (!value) throw new Error("useAuth muss innerhalb von AuthProvider genutzt werden");
  return value;
}
