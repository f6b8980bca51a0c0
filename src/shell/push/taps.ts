import { text } from "@/common/values";
import type { PushTap } from "@/platform/notifications";
import { notificationTarget } from "@/social/notifications/notification-target";
import { merkeZiel } from "./pending-target";

const REMEMBERED = 50;
// The tap that starts the app may be reported a second time, also after another account took over.
const seen = new Set<string>();

function isRepeated(id: string): boolean {
  if (seen.has(id)) return true;
  if (seen.size >= REMEMBERED) seen.clear();
  seen.add(id);
  return false;
}

/** Keeps what a tapped notification wants to open; false when that tap was taken before. */
export function acceptTap({ id, data }: PushTap): boolean {
  if (id && isRepeated(id)) return false;
  merkeZiel(notificationTarget(data) ?? "/notifications", text(data.notification_id));
  return true;
}
