import { eigeneKontoId } from "@/backend/account";
import { list, record, text } from "@/common/values";
import { heuteLokal } from "@/i18n/formats";
import { keyValue } from "@/platform/key-value";
import type { MatchDay } from "./match-days";

// On the way to a match there is often no connection, and that is when people look up where it is.

const KEY = "lb.mmMatchDays";

/** The account's coming match days as they were last read. */
export interface KeptMatchDays {
  days: MatchDay[];
  readAt: string;
}

export const keepMatchDays = (account: string | null, days: readonly MatchDay[]): Promise<void> =>
  keyValue
    .set(KEY, JSON.stringify({ account, days, readAt: new Date().toISOString() }))
    .catch(() => undefined);

/** Null when the device knows of none that is still to come. */
export async function keptMatchDays(): Promise<KeptMatchDays | null> {
  const kept = record(JSON.parse((await keyValue.get(KEY)) ?? "null"));
  const readAt = text(kept.readAt);
  if (!readAt || kept.account !== (await eigeneKontoId())) return null;
  const today = heuteLokal();
  const days = (list(kept.days) as MatchDay[]).filter(({ spieltag }) => spieltag >= today);
  return days.length > 0 ? { days, readAt } : null;
}
