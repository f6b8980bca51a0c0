import { eigeneKontoId } from "@/backend/account";
import { backend } from "@/backend/client";
import { ladeMeinProfil } from "@/backend/my-profile";
import { newQueue } from "@/common/in-turn";
import { ShownValue } from "@/common/shown";
import { keyValue } from "@/platform/key-value";
import { type HomeWidgetKey, normalisiere } from "./widgets";

const KEY = "lb.homeWidgets";
/** The choice that an account does not have yet. The device's list is whoever's was shown last. */
const unsentKey = (account: string) => `${KEY}.unsent.${account}`;

const shown = new ShownValue<HomeWidgetKey[] | null>(null);
/** Counts the saves; what was read before a newer one is void. */
let saves = 0;

/** Null until a list is known. */
export const cachedHomeWidgets = shown.current;
export const subscribeHomeWidgets = shown.subscribe;

const keep = (list: readonly HomeWidgetKey[]) =>
  keyValue.set(KEY, JSON.stringify(list)).catch(() => undefined);

async function readDevice(key = KEY): Promise<HomeWidgetKey[] | null> {
  const text = await keyValue.get(key);
  return text ? normalisiere(JSON.parse(text)) : null;
}

async function readUnsent(): Promise<HomeWidgetKey[] | null> {
  const account = await eigeneKontoId();
  return account ? readDevice(unsentKey(account)) : null;
}

async function readAccount(): Promise<HomeWidgetKey[] | null> {
  const account = await eigeneKontoId();
  const profile = account && (await ladeMeinProfil(account, ["home_widgets"]));
  return profile && profile.home_widgets != null ? normalisiere(profile.home_widgets) : null;
}

/**
 * Takes over the user's list: first as this device knows it, then as the account has it. A choice that could not be
 * sent goes to the account instead. Answers whether there is any.
 */
export async function loadHomeWidgets(): Promise<boolean> {
  const before = saves;
  const device = await readDevice().catch(() => null);
  if (saves !== before) return true;
  if (device && !shown.current()) shown.set(device);
  const unsent = await readUnsent().catch(() => null);
  if (saves !== before) return true;
  if (unsent) {
    void setHomeWidgets(unsent);
    return true;
  }

  const account = await readAccount().catch(() => null);
  if (saves !== before) return true;
  if (account) {
    shown.set(account);
    void keep(account);
  }
  return shown.current() !== null;
}

const inTurn = newQueue();

async function write(list: HomeWidgetKey[]): Promise<boolean> {
  await keep(list);
  const account = await eigeneKontoId();
  if (!account) return false;
  await keyValue.set(unsentKey(account), JSON.stringify(list));
  const { error } = await backend.from("profiles").update({ home_widgets: list }).eq("id", account);
  if (!error) await keyValue.remove(unsentKey(account));
  return !error;
}

/** Shows the list at once and keeps it, here and for the account's other devices. False when only here. */
export function setHomeWidgets(list: readonly HomeWidgetKey[]): Promise<boolean> {
  saves += 1;
  const own = saves;
  const wanted = normalisiere(list);
  shown.set(wanted);
  // One after another, so that the last list asked for is the one that stays.
  return inTurn(async () => own === saves && write(wanted)).catch(() => false);
}
