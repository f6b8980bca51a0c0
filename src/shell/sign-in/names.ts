import type { User } from "@supabase/auth-js";
import { backend } from "@/backend/client";
import { singleSpaced } from "@/common/single-spaced";
import { keyValue } from "@/platform/key-value";
import { changeSessionState, GUEST_KEY, sessionState } from "./session-state";

export const NO_NAME = "Spieler";

const nameOf = (user: User): string => String(user.user_metadata.display_name ?? "").trim();

/** Writes the account's name to both places that are read. */
async function writeName(user: User, name: string): Promise<void> {
  const updated = await backend.auth.updateUser({ data: { display_name: name } });
  if (updated.error) throw updated.error;
  const { error } = await backend.from("profiles").update({ display_name: name }).eq("id", user.id);
  if (error) throw error;
}

/**
 * Ends the time as a guest after a sign-in. An account without a name takes the guest's, or else the one that the
 * sign-in brought along.
 */
export async function settleName(user: User | null, broughtAlong = ""): Promise<void> {
  const name = (await keyValue.get(GUEST_KEY)) || broughtAlong.trim();
  // Without a connection the account stays nameless for now; that must not undo the sign-in.
  if (name && user && !nameOf(user)) await writeName(user, name).catch(() => undefined);
  await keyValue.remove(GUEST_KEY);
  changeSessionState({ guestName: null });
}

export async function startGuest(name: string): Promise<void> {
  const guestName = singleSpaced(name) || NO_NAME;
  await keyValue.set(GUEST_KEY, guestName);
  changeSessionState({ guestName });
}

export async function setDisplayName(name: string): Promise<void> {
  const user = sessionState().session?.user;
  if (user) await writeName(user, singleSpaced(name));
  else await startGuest(name);
}
