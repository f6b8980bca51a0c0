import { endSession } from "@/backend/account";
import { leereIdentitaetsCache } from "@/backend/identity";
import { inTime } from "@/backend/in-time";
import { keyValue } from "@/platform/key-value";
import { pushRest } from "@/sync/push-runner";
import { verwirfZiel } from "../push/pending-target";
import { meldePushAb } from "../push/push-token";
import { changeSessionState, GUEST_KEY } from "./session-state";

// The account's matches stay on the device; `store/viewer.ts` hides them from whoever comes next.

export interface SignOutOptions {
  /** False after the account was deleted: its matches now belong to this device alone. */
  push?: boolean;
}

// On a connection that answers nothing, a sign-out must not take minutes.
const PUSH_WITHIN_MS = 20_000;
const UNREGISTER_WITHIN_MS = 5_000;

let leaving = false;

/** From the start of a sign-out on, nothing may tie this device to the account any more. */
export const isSigningOut = (): boolean => leaving;

/** Waits for the work, but no longer than given. It may fail. */
const attempt = (work: Promise<unknown>, withinMs: number): Promise<unknown> =>
  inTime(
    work.catch(() => undefined),
    withinMs,
  );

export async function signOut({ push = true }: SignOutOptions = {}): Promise<void> {
  leaving = true;
  try {
    if (push) await attempt(pushRest(), PUSH_WITHIN_MS);
    await attempt(meldePushAb(), UNREGISTER_WITHIN_MS);
    await endSession().catch(() => undefined);
    await keyValue.remove(GUEST_KEY).catch(() => undefined);
    changeSessionState({ guestName: null, session: null, avatarUrl: null });
    verwirfZiel();
    leereIdentitaetsCache();
  } finally {
    leaving = false;
  }
}
