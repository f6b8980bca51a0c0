/*
 * Plays the device's notifications in memory. One shared object holds what a test sets, such as
 * permission, token and launch tap, and records what the app does, such as channels, posts and
 * cancellations. Taps go from that object to the subscribers.
 */
import { Listeners } from "@/common/listeners";
import type { Presentation, PushChannel, PushMessage, PushTap } from "./notifications";

/** What a test sees of, and does to, the device's notifications. */
export const pushTwin = {
  permission: true,
  /** How often the user was asked for it. */
  asked: 0,
  token: "test-token" as string | null,
  channels: [] as PushChannel[],
  posted: [] as { message: PushMessage; at?: Date }[],
  cancelled: [] as string[],
  launchTap: null as PushTap | null,
  // Replaced by the app's own decision once it registers one.
  arrive: async (_message: PushMessage): Promise<Presentation> => "banner",
  tap: (tap: PushTap): void => taps.tell(tap),
};

const taps = new Listeners<PushTap>();

export const hasPushPermission = async (): Promise<boolean> => pushTwin.permission;

export async function askPushPermission(): Promise<boolean> {
  // Counts only requests made without permission, when a user would really be asked.
  if (!pushTwin.permission) pushTwin.asked += 1;
  return pushTwin.permission;
}

export async function createChannels(channels: PushChannel[]): Promise<void> {
  pushTwin.channels = channels;
}

export const pushToken = async (): Promise<string | null> => pushTwin.token;

export function presentForegroundPushes(decide: (message: PushMessage) => Promise<Presentation>): void {
  pushTwin.arrive = decide;
}

/**
 * The id is the list's new length, so the first message gets "1" and the second "2".
 */
export const postNotification = async (message: PushMessage, at?: Date): Promise<string> =>
  String(pushTwin.posted.push({ message, at }));

export async function cancelNotification(id: string): Promise<void> {
  // Only noted; the message stays in the posted list.
  pushTwin.cancelled.push(id);
}

export const onPushTap = taps.subscribe;

export async function takeLaunchTap(): Promise<PushTap | null> {
  const { launchTap } = pushTwin;
  // Cleared on reading, so a second call gives null.
  pushTwin.launchTap = null;
  return launchTap;
}
