import { backend } from "./client";
import { forgetStoredSession, storedSession } from "./stored-session";

export type AccountLookup = { id: string | null; error: Error | null };

/** Who is signed in, read from the stored session without a request. */
export async function leseKonto(): Promise<AccountLookup> {
  try {
    return { id: (await storedSession())?.user.id ?? null, error: null };
  } catch (error) {
    return { id: null, error: error instanceof Error ? error : new Error(String(error)) };
  }
}

export const eigeneKontoId = async (): Promise<string | null> => (await leseKonto()).id;

/** The same where there has to be one. */
export async function signedInAccount(): Promise<string> {
  const account = await eigeneKontoId();
  if (!account) throw new Error("nicht angemeldet");
  return account;
}

/** The account as the backend confirms it now. Nobody when it cannot be asked. */
export async function confirmedAccount(): Promise<string | null> {
  const { data } = await backend.auth.getUser();
  return data.user?.id ?? null;
}

/** Signs this device out whether or not the backend can be reached; it hears of it if it can. */
export async function endSession(): Promise<void> {
  const session = await storedSession();
  await forgetStoredSession();
  // With nothing stored the client makes no request and only tells everyone who listens.
  await backend.auth.signOut({ scope: "local" });
  // A renewal that was under way may have stored it again.
  await forgetStoredSession();
  if (session) void backend.auth.admin.signOut(session.access_token, "local").catch(() => undefined);
}
