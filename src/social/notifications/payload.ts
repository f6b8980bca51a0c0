import { dotted } from "@/common/dotted";
import { text } from "@/common/values";
import { viennaClock } from "@/i18n/dates";
import { fmtTime } from "@/i18n/formats";

/** What a notification is about, as the backend wrote it. Any field may be missing or of another type. */
export type PushPayload = Readonly<Record<string, unknown>>;

/** The names in a list, or the one name there is. */
export const names = (value: unknown): string[] =>
  (Array.isArray(value) ? value : [value]).filter((name): name is string => !!text(name));

/** The clock time at which a match of the ÖTV begins; a date alone has none. */
export const time = (value: unknown): string | null => {
  const moment = text(value);
  return moment && moment.length >= 16 ? fmtTime(viennaClock(moment)) || null : null;
};

/** One line of the parts that there are, or null. */
export const line = (...parts: (string | null)[]): string | null => dotted(...parts) || null;
