/*
 * Plays the part of a push service with the page's own events, timers and notifications. A message
 * comes from an event or a timer, passes the registered decision and the permission, and is then
 * shown; a click on it becomes a tap event for the subscribers. The decision and the timers are
 * shared by the whole module.
 */
import type { Presentation, PushChannel, PushData, PushMessage, PushTap } from "./notifications";

// No push service reaches the local web app. Messages come from the page itself instead: a "lobbit-push"
// event delivers one, a "lobbit-push-tap" event taps it, and a tap kept in the session starts the app.
const LAUNCH_TAP = "lobbit.launchTap";
const TOKEN = "lobbit.webPushToken";

/**
 * Until a decision is registered, every message is shown.
 */
let decide: (message: PushMessage) => Promise<Presentation> = async () => "banner";
const timers = new Map<string, ReturnType<typeof setTimeout>>();

export const hasPushPermission = async (): Promise<boolean> =>
  "Notification" in window && Notification.permission === "granted";

export async function askPushPermission(): Promise<boolean> {
  if (!("Notification" in window)) return false;
  // Only an undecided browser is asked; after a refusal the answer is false without a prompt.
  if (Notification.permission === "default") return (await Notification.requestPermission()) === "granted";
  return hasPushPermission();
}

export const createChannels = async (_channels: PushChannel[]): Promise<void> => undefined;

export async function pushToken(): Promise<string | null> {
  // The token is made once and then read back, so it stays the same across reloads.
  const known = window.localStorage.getItem(TOKEN);
  if (known) return known;
  const token = `web-${Date.now()}-${Math.random().toString(36).slice(2)}`;
  window.localStorage.setItem(TOKEN, token);
  return token;
}

async function deliver(message: PushMessage): Promise<void> {
  // The decision comes first, so a hidden message never causes a permission prompt.
  if ((await decide(message)) === "hidden" || !(await askPushPermission())) return;
  const shown = new Notification(message.title, { body: message.body });
  shown.onclick = () => window.dispatchEvent(new CustomEvent("lobbit-push-tap", { detail: message.data }));
}

export function presentForegroundPushes(by: (message: PushMessage) => Promise<Presentation>): void {
  decide = by;
  // The listener is one fixed function that looks up the current decision, so registering again
  // replaces the decision and doesn't deliver twice.
  window.removeEventListener("lobbit-push", receive);
  window.addEventListener("lobbit-push", receive);
}

const receive = (event: Event): void => void deliver((event as CustomEvent<PushMessage>).detail);

export async function postNotification(message: PushMessage, at?: Date): Promise<string> {
  const id = `${Date.now()}-${timers.size}`;
  // A time in the past gives a negative delay, which is raised to 0 below.
  const delay = at ? at.getTime() - Date.now() : 0;
  // A browser timer holds at most 24.8 days; anything later is beyond what an open page can promise.
  if (delay < 2 ** 31)
    timers.set(
      id,
      setTimeout(() => void deliver(message), Math.max(0, delay)),
    );
  // A message too far off gets an id as well, but no timer.
  return id;
}

export async function cancelNotification(id: string): Promise<void> {
  // An unknown id is harmless: clearing an undefined timer does nothing.
  clearTimeout(timers.get(id));
  timers.delete(id);
}

export function onPushTap(listener: (tap: PushTap) => void): () => void {
  // These taps carry no id, so a repeated report can't be told from a second tap.
  const tapped = (event: Event) =>
    listener({ id: null, data: (event as CustomEvent<PushData>).detail ?? {} });
  window.addEventListener("lobbit-push-tap", tapped);
  return () => window.removeEventListener("lobbit-push-tap", tapped);
}

export async function takeLaunchTap(): Promise<PushTap | null> {
  const stored = window.sessionStorage.getItem(LAUNCH_TAP);
  // Removed before it is parsed, so a tap is given out once at most.
  window.sessionStorage.removeItem(LAUNCH_TAP);
  return stored ? { id: null, data: JSON.parse(stored) as PushData } : null;
}
