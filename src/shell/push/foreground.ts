import { text } from "@/common/values";
import { loadLang } from "@/i18n/language";
import { type Presentation, type PushMessage, postNotification } from "@/platform/notifications";
import { notificationText } from "@/social/notifications/notification-text";

/**
 * Shows a push that arrives while the app is open. The backend writes in one language; for readers of the other, a
 * copy in theirs takes the push's place.
 */
export async function presentPush({ title, body, data }: PushMessage): Promise<Presentation> {
  const kind = text(data.kind);
  if (!kind || data.lb_localized) return "banner";
  try {
    const own = notificationText(await loadLang(), { kind, data, title, body });
    if (own.title === title && own.body === body) return "banner";
    await postNotification({ ...own, data: { ...data, lb_localized: true } });
    return "hidden";
  } catch {
    return "banner";
  }
}
