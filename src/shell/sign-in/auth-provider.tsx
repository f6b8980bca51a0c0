/*
 * Gives the tree below it one value made of the shared sign-in state and the functions that change
 * it. Those functions write to the state outside React, and useSyncExternalStore brings each
 * change back as a new render. The effect starts the reading of the session and the watch for
 * returning links, and ends both on unmount.
 */
import { type ReactNode, useEffect, useSyncExternalStore } from "react";
import type { AuthContextValue } from "@/session/types";
import { AuthContext } from "@/session/use-auth";
import { sendOtp, verifyOtp } from "./email-code";
import { signInWithGoogle, watchReturnLinks } from "./google-sign-in";
import { NO_NAME, setDisplayName, startGuest } from "./names";
import {
  completeOnboarding,
  onSessionState,
  refreshAvatar,
  sessionState,
  startSession,
} from "./session-state";
import { signOut } from "./sign-out";

/**
 * Built outside the component, so each function stays the same from render to render.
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
    const stop = [startSession(), watchReturnLinks()];
    return () => {
      for (const end of stop) end();
    };
  }, []);

  // The name is chosen with ||, so an empty account name also falls through: "" with the guest
  // name "Anna" shows "Anna".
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
