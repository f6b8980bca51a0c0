import { device } from "@/platform/device";
import { keyValue } from "@/platform/key-value";
import {
  askPushPermission,
  createChannels,
  hasPushPermission,
  type PushChannel,
  presentForegroundPushes,
  pushToken,
} from "@/platform/notifications";
import { loadStoredPrefs } from "@/session/prefs";
import { sessionState } from "../sign-in/session-state";
import { isSigningOut } from "../sign-in/sign-out";
import { presentPush } from "./foreground";
import { meldePushAb, PUSH_TOKEN_KEY, registerPushToken } from "./push-token";

/** Why this device gets no pushes: "emulator", "permission" or what went wrong. */
export const PUSH_BLOCKED_KEY = "push_blocked_reason";

const CHANNELS: PushChannel[] = [
  { id: "default", name: "Lobbit", importance: "default" },
  { id: "meisterschaft", name: "Meisterschaft", importance: "high" },
];

const block = (reason: unknown): Promise<void> =>
  keyValue
    .set(PUSH_BLOCKED_KEY, String(reason instanceof Error ? reason.message : reason).slice(0, 180))
    .catch(() => undefined);

// A new account's session changes twice at once, and after a second refusal Android never asks again.
let asked: Promise<boolean> | undefined;

/** Asks the user once a start. */
async function mayPush(): Promise<boolean> {
  if (await hasPushPermission()) return true;
  asked ??= askPushPermission();
  return (await asked) && hasPushPermission();
}

const account = (): string | undefined => sessionState().session?.user.id;

/** Registers this device for the account's pushes, unless the account or `isCancelled` says no meanwhile. */
export async function holePushToken(
  isCancelled: () => boolean = () => false,
  askPermission = askPushPermission,
): Promise<void> {
  const owner = account();
  try {
    if (!device.isPhysical) return await block("emulator");
    if (!(await askPermission())) return await block("permission");
    await createChannels(CHANNELS);
    const token = await pushToken();
    if (!token || isCancelled() || isSigningOut() || account() !== owner) return;
    // Kept first: a sign-out during the request has to know what to take back.
    await keyValue.set(PUSH_TOKEN_KEY, token);
    await registerPushToken(token, "android");
    await keyValue.remove(PUSH_BLOCKED_KEY);
  } catch (error) {
    await block(error);
  }
}

/** Registers the device at the start of a session, or takes that back when pushes were switched off. */
export async function keepRegistered(isCancelled: () => boolean): Promise<void> {
  try {
    presentForegroundPushes(presentPush);
  } catch (error) {
    return block(error);
  }
  const { notifications } = await loadStoredPrefs();
  if (notifications === false) await meldePushAb().catch(() => undefined);
  else await holePushToken(isCancelled, mayPush);
}
