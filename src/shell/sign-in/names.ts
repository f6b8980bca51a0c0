import type { User } from "@supabase/auth-js";
import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { inTime } from "@/backend/in-time";
import { singleSpaced } from "@/common/single-spaced";
import { keyValue } from "@/platform/key-value";
import { changeAccount, changeSessionState, GUEST_KEY, sessionState } from "./session-state";

export const NO_NAME = "Spieler";

const nameOf = (user: User): string => String(user.user_metadata.display_name ?? "").trim();

/** Writes the account's name to both places that are read. */
async function writeName(user: User, name: string): Promise<void> {
  const updated = await backend.auth.updateUser({ data: { display_name: name } });
  if (updated.error) throw updated.error;
  const { error } = await backend.from("profiles").update({ display_name: name }).eq("id", user.id);
  if (error) throw error;
}

/** Nobody who has proven an address waits longer for the name to arrive. */
const SETTLED_WITHIN_MS = 5_000;
let settling: Promise<unknown> = Promise.resolve();

/**
 * Ends the time as a guest with a sign-in. An account without a name takes the guest's, or else the one that the sign-in
 * brought along.
 */
export async function settleName(user: User | null, broughtAlong = ""): Promise<void> {
  const name = (await keyValue.get(GUEST_KEY)) || broughtAlong.trim();
  const handOver = async () => {
    if (name && user && !nameOf(user)) {
      // Whoever is asked for a name before this one has arrived finds it there.
      await keyValue.set(GUEST_KEY, name);
      await writeName(user, name);
      // After a sign-out it may be the next guest's.
      if ((await eigeneKontoId()) !== user.id) return;
    }
    await keyValue.remove(GUEST_KEY);
  };
  // The connection may be gone, but not the sign-in.
  settling = handOver().catch(() => undefined);
  await inTime(settling, SETTLED_WITHIN_MS);
}

export async function startGuest(name: string): Promise<void> {
  const guestName = singleSpaced(name) || NO_NAME;
  await keyValue.set(GUEST_KEY, guestName);
  changeSessionState({ guestName });
}

export async function setDisplayName(name: string): Promise<void> {
  const user = sessionState().session?.user;
  if (!user) return startGuest(name);
  await changeAccount(async () => {
    // What was typed is written last, so that it stays.
    await settling;
    await writeName(user, singleSpaced(name));
    await keyValue.remove(GUEST_KEY);
  });
}
