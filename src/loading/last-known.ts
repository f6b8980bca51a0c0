import { eigeneKontoId } from "@/backend/account";
import { inTime } from "@/backend/in-time";
import { tagPlus } from "@/common/days";
import { inTurn } from "@/common/in-turn";
import { list } from "@/common/values";
import { heuteLokal } from "@/i18n/formats";
import { keyValue } from "@/platform/key-value";

// A draw or a meeting is looked up in the clubhouse, and needed on the way and on a court without a connection.

const KEY = "lb.lastKnown";
const KEPT_MAX = 100;
/** In characters. Android cannot read a value of more than two megabytes again. */
const KEPT_LENGTH = 1_000_000;
/** A court's connection may be there and never answer. After so long, what was known before is shown. */
export const PATIENCE_MS = 4_000;

const FOR_NEXT_TIME_DAYS = 90;

/** The last day of what a screen begins with the next time, until the backend has answered. */
export const keptUntil = (): string => tagPlus(heuteLokal(), FOR_NEXT_TIME_DAYS) ?? heuteLokal();

const WEEKEND_DAYS = 3;

/** The last day of a tournament that begins now: it lasts a long weekend. */
export const overTheWeekend = (): string => tagPlus(heuteLokal(), WEEKEND_DAYS) ?? heuteLokal();

/** Names what was read, apart from whose it is. */
export type ReadKey = readonly unknown[];

export interface LastKnown<T> {
  found: T;
  readAt: string;
}

interface Kept extends LastKnown<unknown> {
  name: string;
  /** The last day on which it is of use. */
  until: string;
}

const nameOf = (account: string | null, key: ReadKey) => JSON.stringify([account, ...key]);

async function stillOfUse(): Promise<Kept[]> {
  const stored = list(JSON.parse((await keyValue.get(KEY)) ?? "null")) as Kept[];
  return stored.filter(({ until }) => until >= heuteLokal());
}

function newestOf(all: readonly Kept[]): string {
  const newest = all.slice(-KEPT_MAX);
  const text = JSON.stringify(newest);
  return text.length > KEPT_LENGTH ? newestOf(newest.slice(1)) : text;
}

/** Remembers what an account has read until a day is over: this one, unless told. It must survive JSON. */
export async function keep(
  account: string | null,
  key: ReadKey,
  found: unknown,
  until = heuteLokal(),
): Promise<void> {
  const name = nameOf(account, key);
  const kept: Kept = { name, found, readAt: new Date().toISOString(), until };
  await inTurn(KEY, async () => {
    const others = (await stillOfUse()).filter((other) => other.name !== name);
    await keyValue.set(KEY, newestOf([...others, kept]));
  }).catch(() => undefined);
}

/** What the account that is signed in has read before; null when the device knows nothing of it. */
export async function lastKnown<T>(key: ReadKey): Promise<LastKnown<T> | null> {
  const name = nameOf(await eigeneKontoId(), key);
  const kept = (await stillOfUse()).find((one) => one.name === name);
  return (kept as LastKnown<T> | undefined) ?? null;
}

/** Loads, and remembers the answer for whoever asked. `lastDay` tells until when. */
export async function loadAndKeep<T>(
  key: ReadKey,
  load: () => Promise<T>,
  lastDay: (found: T) => string = () => heuteLokal(),
): Promise<T> {
  const account = eigeneKontoId();
  const found = await load();
  void account.then((id) => keep(id, key, found, lastDay(found)));
  return found;
}

/** What the backend says, or what it said before while it cannot be asked: earlier today, unless `lastDay` tells. */
export async function orLastKnown<T>(
  key: ReadKey,
  load: () => Promise<T>,
  lastDay?: (found: T) => string,
): Promise<T> {
  const answer = loadAndKeep(key, load, lastDay).then((found) => ({ found }));
  answer.catch(() => undefined);
  const before = await lastKnown<T>(key).catch(() => null);
  if (!before) return (await answer).found;
  return ((await inTime(answer, PATIENCE_MS).catch(() => before)) ?? before).found;
}
