import type { Session } from "@supabase/auth-js";
import { keyValue } from "@/platform/key-value";

export const SESSION_KEY = "lb.session";

/** The session as the device keeps it. Its access token may have run out; renewing that needs the network. */
export async function storedSession(): Promise<Session | null> {
  const text = await keyValue.get(SESSION_KEY);
  if (!text) return null;
  try {
    const session = JSON.parse(text) as Session | null;
    return session?.access_token && session.user?.id ? session : null;
  } catch {
    return null;
  }
}

export const forgetStoredSession = (): Promise<void> => keyValue.remove(SESSION_KEY);
