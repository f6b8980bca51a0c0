import * as Notifications from "expo-notifications";
import { buildSettings } from "./build-settings";

export type PushData = Record<string, unknown>;
export type PushMessage = { title: string; body: string; data: PushData };
/** A tapped message. Its id tells one tap that is reported twice from two taps. */
export type PushTap = { id: string | null; data: PushData };
export type PushChannel = {
  id: string;
  name: string;
  importance: "default" | "high";
  /** Milliseconds of rest and buzz, in turn. */
  vibration?: number[];
};
/** How a message that arrives while the app is open is shown. */
export type Presentation = "banner" | "hidden";

const messageOf = ({ request: { content } }: Notifications.Notification): PushMessage => ({
  title: content.title ?? "",
  body: content.body ?? "",
  data: (content.data ?? {}) as PushData,
});

export const hasPushPermission = async (): Promise<boolean> =>
  (await Notifications.getPermissionsAsync()).granted;

export const askPushPermission = async (): Promise<boolean> =>
  (await hasPushPermission()) || (await Notifications.requestPermissionsAsync()).granted;

export async function createChannels(channels: PushChannel[]): Promise<void> {
  const { DEFAULT, HIGH } = Notifications.AndroidImportance;
  for (const { id, name, importance, vibration } of channels) {
    await Notifications.setNotificationChannelAsync(id, {
      name,
      importance: importance === "high" ? HIGH : DEFAULT,
      vibrationPattern: vibration,
    });
  }
}

/** The address under which the push service reaches this device. */
export async function pushToken(): Promise<string | null> {
  const projectId = buildSettings.eas?.projectId;
  return (await Notifications.getExpoPushTokenAsync(projectId ? { projectId } : {})).data || null;
}

/** Decides for every message that arrives while the app is open how it is shown. */
export function presentForegroundPushes(decide: (message: PushMessage) => Promise<Presentation>): void {
  Notifications.setNotificationHandler({
    handleNotification: async (notification) => {
      const shown = (await decide(messageOf(notification))) === "banner";
      return { shouldShowBanner: shown, shouldShowList: shown, shouldPlaySound: false, shouldSetBadge: true };
    },
  });
}

/** Posts a message of the app's own, now or at a given time; returns its id. */
export function postNotification(
  { title, body, data }: PushMessage,
  at?: Date,
  channelId?: string,
): Promise<string> {
  return Notifications.scheduleNotificationAsync({
    content: { title, body, data, sound: "default" },
    trigger: at ? { type: Notifications.SchedulableTriggerInputTypes.DATE, date: at, channelId } : null,
  });
}

export const cancelNotification = (id: string): Promise<void> =>
  Notifications.cancelScheduledNotificationAsync(id);

const tapOf = ({ notification }: Notifications.NotificationResponse): PushTap => ({
  id: notification.request.identifier || null,
  data: messageOf(notification).data,
});

export function onPushTap(listener: (tap: PushTap) => void): () => void {
  const subscription = Notifications.addNotificationResponseReceivedListener((response) =>
    listener(tapOf(response)),
  );
  return () => subscription.remove();
}

/** The tap that started the app, given out once. */
export async function takeLaunchTap(): Promise<PushTap | null> {
  const response = Notifications.getLastNotificationResponse();
  if (!response) return null;
  Notifications.clearLastNotificationResponse();
  return tapOf(response);
}
