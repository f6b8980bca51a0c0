import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { keyValue } from "@/platform/key-value";
import {
  CHOICE_KEY,
  interesseDiff,
  istVerbandKey,
  ladeVerbaende,
  ONLY_COUNTING_KEY,
  PENDING_KEY,
} from "@/session/federations";

/** The account that the device's choice belongs to. */
const OWNER_KEY = "lobbit.verbaende.syncUid";

const wishes = () => backend.from("verband_interesse");

async function takeOver(account: string): Promise<void> {
  for (const key of [CHOICE_KEY, ONLY_COUNTING_KEY, PENDING_KEY]) await keyValue.remove(key);
  await keyValue.set(OWNER_KEY, account);
}

/** Brings the account's wishes in line with the choice, and gives that choice back. */
async function send(account: string): Promise<string> {
  const { data, error } = await wishes().select("verband").eq("user_id", account);
  if (error) throw error;
  const known = data.map(({ verband }) => verband).filter(istVerbandKey);
  const choice = await ladeVerbaende();
  const { upsert, loeschen } = interesseDiff(known, choice);
  if (upsert.length > 0) {
    const rows = upsert.map((verband) => ({ user_id: account, verband }));
    const added = await wishes().upsert(rows, { onConflict: "user_id,verband", ignoreDuplicates: true });
    if (added.error) throw added.error;
  }
  if (loeschen.length > 0) {
    const removed = await wishes().delete().eq("user_id", account).in("verband", loeschen);
    if (removed.error) throw removed.error;
  }
  return JSON.stringify(choice);
}

async function sync(): Promise<boolean> {
  const [pending, owner] = await Promise.all([keyValue.get(PENDING_KEY), keyValue.get(OWNER_KEY)]);
  if (!pending && !owner) return true;
  const account = await eigeneKontoId();
  if (!account) return false;
  if (owner && owner !== account) {
    // The choice of another person is not this one's.
    await takeOver(account);
    return true;
  }
  if (!pending) return true;
  const sent = await send(account);
  await keyValue.set(OWNER_KEY, account);
  // A choice made meanwhile is still to be sent.
  if (JSON.stringify(await ladeVerbaende()) === sent) await keyValue.remove(PENDING_KEY);
  return true;
}

let latest: Promise<unknown> = Promise.resolve();

/**
 * Tells the backend which further federations the account would like; false when it has to be tried again. One call
 * waits for the other: of two at once, each would work from rows that the other is changing.
 */
export function syncVerbandInteresse(): Promise<boolean> {
  const own = latest.then(sync).catch(() => false);
  latest = own;
  return own;
}
