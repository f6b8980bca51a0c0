import { eigeneKontoId } from "@/backend/account";
import { inTime } from "@/backend/in-time";
import { tagPlus } from "@/common/days";
import { inTurn } from "@/common/in-turn";
import { list } from "@/common/values";
import { heuteLokal } from "@/i18n/formats";
import { keyValue } from "@/platform/key-value";

// A draw or a meeting is looked up in the clubhouse, and needed on the way and on a court without a connection.
// What a screen shows of it begins with `knownFirst`, which goes on to the answer; `useKeptLoad` does the same for figures
// that are as good as new for weeks. Whoever needs one result takes `orLastKnown`, and gets the old one where the new one
// is late. What may no longer be true at all is read with `lastKnown`, and shown with its age (`LastRead`).

/** Names the list of what is kept. Each answer has a place of its own: the list is read and written with every one. */
const KEY = "lb.known";
/**
 * Names what earlier versions kept, all in one text. It counts until the first write: an updated phone may be on a court
 * without a connection. They may come back, and could not read the list.
 */
const OLD_KEY = "lb.lastKnown";
const KEPT_MAX = 100;
/** In characters, of all answers. Android cannot read one of more than two megabytes again. */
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
  /** When it was asked for. */
  readAt: string;
}

interface Kept {
  /** The last day on which it is of use. */
  until: string;
}

interface Listed extends Kept {
  name: string;
  readAt: string;
  length: number;
}

const nameOf = (account: string | null, key: ReadKey) => JSON.stringify([account, ...key]);
const placeOf = (name: string) => `${KEY}.${name}`;
const now = () => new Date().toISOString();

const isOfUse = ({ until }: Kept) => until >= heuteLokal();

const readList = async () => list(JSON.parse((await keyValue.get(KEY)) ?? "null")) as Listed[];

function newestOf(all: readonly Listed[]): readonly Listed[] {
  const newest = all.slice(-KEPT_MAX);
  const length = newest.reduce((sum, one) => sum + one.length, 0);
  return length > KEPT_LENGTH ? newestOf(newest.slice(1)) : newest;
}

/**
 * Remembers what an account has read until a day is over: this one, unless told. It must survive JSON. What was asked
 * for later stays.
 */
export async function keep(
  account: string | null,
  key: ReadKey,
  found: unknown,
  until = heuteLokal(),
  readAt = now(),
): Promise<void> {
  const name = nameOf(account, key);
  await inTurn(KEY, async () => {
    const text = JSON.stringify({ found, readAt, until });
    if (text.length > KEPT_LENGTH) return;
    const before = await readList();
    const last = before.find((other) => other.name === name);
    // Nothing was asked for later than now: then the clock was ahead.
    if (last && last.readAt > readAt && last.readAt <= now()) return;
    const others = before.filter((other) => other !== last);
    const kept = newestOf([...others.filter(isOfUse), { name, readAt, until, length: text.length }]);
    await keyValue.remove(OLD_KEY);
    // In this order, a phone that is switched off in between keeps nothing that the list does not name.
    for (const other of others) if (!kept.includes(other)) await keyValue.remove(placeOf(other.name));
    await keyValue.set(KEY, JSON.stringify(kept));
    await keyValue.set(placeOf(name), text);
  }).catch(() => undefined);
}

async function findOld(name: string): Promise<unknown> {
  const old = list(JSON.parse((await keyValue.get(OLD_KEY)) ?? "null")) as Listed[];
  return old.find((one) => one.name === name);
}

/** What the account that is signed in has read before; null when the device knows nothing of it. */
export async function lastKnown<T>(key: ReadKey): Promise<LastKnown<T> | null> {
  const name = nameOf(await eigeneKontoId(), key);
  const text = await keyValue.get(placeOf(name));
  const kept = (text === null ? await findOld(name) : JSON.parse(text)) as (LastKnown<T> & Kept) | undefined;
  return kept && isOfUse(kept) ? kept : null;
}

/** Loads, and remembers the answer for whoever asked. `lastDay` tells until when. */
export async function loadAndKeep<T>(
  key: ReadKey,
  load: () => Promise<T>,
  lastDay: (found: T) => string = () => heuteLokal(),
): Promise<T> {
  const account = eigeneKontoId();
  const askedAt = now();
  const found = await load();
  void account.then((id) => keep(id, key, found, lastDay(found), askedAt));
  return found;
}

/** Asks for something, and names what it is kept under and until when. */
export type Read = typeof loadAndKeep;

/**
 * For `useLoad`: begins with what `load` makes of the answers known before, and goes on to the new ones whenever they
 * come.
 */
export const knownFirst =
  <T>(load: (read: Read) => Promise<T>) =>
  async (begin: (known: T, readAt: string) => void): Promise<T> => {
    const answer = load(loadAndKeep);
    answer.catch(() => undefined);
    let oldest = now();
    const readKept: Read = async <Part>(key: ReadKey) => {
      const known = await lastKnown<Part>(key);
      if (!known) throw new Error("Nothing is known");
      if (known.readAt < oldest) oldest = known.readAt;
      return known.found;
    };
    await load(readKept).then(
      (known) => begin(known, oldest),
      () => undefined,
    );
    return answer;
  };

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
