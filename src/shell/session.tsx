/*
 * Offers the session state and the sign-in actions to the component tree through one context. The
 * state lives outside React in session-state; the provider subscribes to it, derives the guest
 * flag and the display name, and starts the session when it mounts.
 */
import { createContext, type ReactNode, use, useEffect, useSyncExternalStore } from "react";
import { sendOtp, verifyOtp } from "./sign-in/email-code";
import { signInWithGoogle, watchReturnLinks } from "./sign-in/google-sign-in";
import { NO_NAME, setDisplayName, startGuest } from "./sign-in/names";
import {
  completeOnboarding,
  onSessionState,
  refreshAvatar,
  sessionState,
  startSession,
} from "./sign-in/session-state";
import { signOut } from "./sign-in/sign-out";
import type { AuthContextValue } from "./types";

export const AuthContext = createContext<AuthContextValue | null>(null);

/**
 * Kept outside the component, so the functions stay the same across renders.
 */
const actions = {
  refreshAvatar,
  completeOnboarding,
  startGuest,
  sendOtp,
  verifyOtp,
  signInWithGoogle,
  signInWithApple: async () => {
    throw new Error("Apple-Login gibt es nur auf iOS.");
  },
  setDisplayName,
  signOut,
};

export function AuthProvider({ children }: { children: ReactNode }) {
  const { ready, session, guestName, onboarded, avatarUrl } = useSyncExternalStore(
    onSessionState,
    sessionState,
    sessionState,
  );

  useEffect(() => {
    // Both calls return their own stop function, and unmounting runs the two.
    const stop = [startSession(), watchReturnLinks()];
    return () => {
      for (const end of stop) end();
    };
  }, []);

  // A session outranks a guest name that is still stored. `||` lets an empty display name fall
  // through to the guest name and then to NO_NAME.
  const value: AuthContextValue = {
    ...actions,
    ready,
    session,
    isGuest: !session && guestName !== null,
    displayName: session?.user.user_metadata.display_name || guestName || NO_NAME,
    avatarUrl,
    onboarded,
  };
  return <AuthContext value={value}>{children}</AuthContext>;
}

/** Who uses the app: an account, a guest or nobody yet. */
export function useAuth(): AuthContextValue {
  // Null is the context's default, so it means that no provider is above.
  const value = use(AuthContext);
  if (!value) throw new Error("useAuth muss innerhalb von AuthProvider genutzt werden");
  return value;
}
