import { inTime } from "@/backend/in-time";
import { getSetupCompletedAt, markSetupCompletedCloud } from "@/backend/profiles";
import { keyValue } from "@/platform/key-value";

export const PROFILE_SETUP_FLAG = "lb.profileSetupDone";

// A mark that does not arrive is set again at the next sign-in, so nobody waits for a slow connection.
const MARK_WITHIN_MS = 3_000;
const ANSWER_WITHIN_MS = 6_000;

const markAccount = () =>
  inTime(
    markSetupCompletedCloud().catch(() => undefined),
    MARK_WITHIN_MS,
  );

/** Whether the questions about how someone plays are still to be asked. */
export async function needsProfileSetup(signedIn: boolean): Promise<boolean> {
  if (await keyValue.get(PROFILE_SETUP_FLAG)) {
    if (signedIn) await markAccount();
    return false;
  }
  if (!signedIn) return true;
  try {
    const doneAt = await inTime(getSetupCompletedAt(), ANSWER_WITHIN_MS);
    if (doneAt === null) return true;
    if (doneAt === undefined) return false;
  } catch {
    // Asked again next time; a person who answered before must not be stopped by a bad connection.
    return false;
  }
  await keyValue.set(PROFILE_SETUP_FLAG, "1");
  return false;
}

export async function markProfileSetupDone(signedIn: boolean): Promise<void> {
  await keyValue.set(PROFILE_SETUP_FLAG, "1");
  if (signedIn) await markAccount();
}

/** Where someone goes on to who has just signed in or begun as a guest. */
export const firstScreen = async (signedIn: boolean): Promise<"/profile-setup?flow=1" | "/(tabs)"> =>
  (await needsProfileSetup(signedIn)) ? "/profile-setup?flow=1" : "/(tabs)";
