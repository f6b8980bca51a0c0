import { eigeneKontoId } from "@/backend/account";
import { onAccountChange } from "@/backend/account-watch";
import { backend } from "@/backend/client";
import { inTurn } from "@/common/in-turn";
import { Listeners } from "@/common/listeners";
import { getMeta, setMeta } from "@/store/meta";
import {
  type Favorite,
  type FavoriteKey,
  type FavoriteRefType,
  parseFavorites,
  parseKeys,
  sameFavorite,
  sichtbareFavoriten,
  sortFavorites,
  without,
} from "./favorite";

// The device keeps the list, so that favourites work offline and before anybody signs in. What was removed is
// remembered until the backend has deleted it too.

const LIST = "player_favorites";
const REMOVED = "player_favorites_removes";
const OWNER = "player_favorites_owner";
const REMOVED_KEPT = 200;

let visible: Favorite[] | null = null;
const changes = new Listeners<Favorite[]>();

export const cachedFavorites = (): Favorite[] | null => visible;

export const subscribeFavorites = changes.subscribe;

function publish(list: readonly Favorite[]): Favorite[] {
  const shown = sichtbareFavoriten(sortFavorites(list));
  visible = shown;
  changes.tell(shown);
  return shown;
}

const watchAccount = onAccountChange(() => {
  visible = null;
});

/** List and removals are read and changed together, one after another, and only by their owner. */
const change = <Result>(work: () => Promise<Result>): Promise<Result> =>
  inTurn("player-favorites", async () => {
    watchAccount();
    await clearOthers();
    return work();
  });

const readList = async () => parseFavorites(await getMeta(LIST));
const readRemoved = async () => parseKeys(await getMeta(REMOVED));

async function writeList(list: readonly Favorite[]): Promise<void> {
  await setMeta(LIST, JSON.stringify(sortFavorites(list)));
  publish(list);
}

const writeRemoved = (keys: readonly FavoriteKey[]): Promise<void> =>
  setMeta(REMOVED, JSON.stringify(keys.slice(-REMOVED_KEPT)));

async function noteRemoved(keys: readonly FavoriteKey[]): Promise<void> {
  const removed = await readRemoved();
  for (const { ref_type, ref_key } of keys) {
    if (without([{ ref_type, ref_key }], removed).length > 0) removed.push({ ref_type, ref_key });
  }
  await writeRemoved(removed);
}

const readAndPublish = async () => publish(await readList());

/** On a device that is new to the account an empty list says nothing. */
const isUnknownHere = async (): Promise<boolean> =>
  !(await getMeta(OWNER)) && (await readList()).length === 0 && (await eigeneKontoId()) !== null;

/**
 * The favourites as the device has them; what other devices changed follows. Fails where nobody knows yet whether there
 * are any.
 */
export async function listFavorites(): Promise<Favorite[]> {
  if (await change(isUnknownHere)) {
    await syncFavorites();
    if (await change(isUnknownHere)) throw new Error("offline");
    return change(readAndPublish);
  }
  const shown = await change(readAndPublish);
  void syncFavorites();
  return shown;
}

export const ensureFavoritesLoaded = async (): Promise<Favorite[]> => visible ?? listFavorites();

export async function addFavorite(
  ref_type: FavoriteRefType,
  key: string,
  displayName?: string | null,
): Promise<void> {
  const ref_key = key.trim();
  if (!ref_key) return;
  const added: Favorite = {
    ref_type,
    ref_key,
    display_name: displayName?.trim() || null,
    created_at: new Date().toISOString(),
    synced: false,
  };
  await change(async () => {
    const list = await readList();
    if (!list.some((one) => sameFavorite(one, added))) await writeList([...list, added]);
    await writeRemoved(without(await readRemoved(), [added]));
  });
  void syncFavorites();
}

/** Removes a player in every spelling, also from devices that this one has not heard of. */
export async function removeFavorite(ref_type: FavoriteRefType, key: string): Promise<void> {
  const wanted: FavoriteKey = { ref_type, ref_key: key.trim() };
  if (!wanted.ref_key) return;
  await change(async () => {
    const list = await readList();
    const gone = list.filter((one) => sameFavorite(one, wanted));
    if (gone.length > 0) await writeList(without(list, gone));
    await noteRemoved([wanted, ...gone]);
  });
  void syncFavorites();
}

/** Gives a favourite the name that its page has found out. */
export async function benenneFavorit(ref_type: FavoriteRefType, key: string, name: string): Promise<void> {
  const wanted: FavoriteKey = { ref_type, ref_key: key.trim() };
  const display_name = name.trim();
  if (!wanted.ref_key || !display_name) return;
  const isNameless = (one: Favorite) => !one.display_name && sameFavorite(one, wanted);
  const named = await change(async () => {
    const list = await readList();
    if (!list.some(isNameless)) return false;
    await writeList(list.map((one) => (isNameless(one) ? { ...one, display_name, synced: false } : one)));
    return true;
  });
  if (!named) return;
  await nameOnBackend(wanted, display_name).catch(() => undefined);
  void syncFavorites();
}

async function nameOnBackend(key: FavoriteKey, display_name: string): Promise<void> {
  const profile_id = await eigeneKontoId();
  if (!profile_id) return;
  await backend
    .from("player_favorites")
    .update({ display_name })
    .match({ profile_id, ...key })
    .is("display_name", null);
}

/** Keeps a remembered name when the player is called differently from now on. */
export async function renameLocalFavorite(oldName: string, newName: string): Promise<void> {
  const from: FavoriteKey = { ref_type: "local", ref_key: oldName.trim() };
  const to: FavoriteKey = { ref_type: "local", ref_key: newName.trim() };
  if (!from.ref_key || !to.ref_key || from.ref_key === to.ref_key) return;
  const renamed = await change(async () => {
    const list = await readList();
    const old = list.filter((one) => one.ref_type === "local" && sameFavorite(one, from));
    const [first] = old;
    if (!first) return false;
    const rest = without(list, old);
    const known = rest.some((one) => sameFavorite(one, to));
    await writeList(known ? rest : [...rest, { ...first, ...to, display_name: to.ref_key, synced: false }]);
    await noteRemoved(without(old, [to]));
    return true;
  });
  if (renamed) void syncFavorites();
}

// --- Backend ---

let running: Promise<void> | null = null;
let again = false;

/** Brings device and backend together. Whoever asks while that is going on gets one more round. */
export function syncFavorites(): Promise<void> {
  if (running) {
    again = true;
    return running;
  }
  running = rounds().finally(() => {
    running = null;
  });
  return running;
}

/** The backend tells of the players that it knows to be remembered, so those starred just now have to be there first. */
export async function sendFavorites(): Promise<void> {
  if (visible?.some(({ synced }) => !synced)) await syncFavorites();
}

async function rounds(): Promise<void> {
  do {
    again = false;
    await merge().catch(() => undefined);
  } while (again);
}

const rows = () => backend.from("player_favorites");

async function merge(): Promise<void> {
  const account = await eigeneKontoId();
  if (!account) return;
  await deleteRemoved(account);
  await sendNew(account);
  const { data, error } = await rows()
    .select("ref_type, ref_key, display_name, created_at")
    .eq("profile_id", account);
  if (error) return;
  await change(() => takeOver(account, data));
}

/** Nobody inherits the favourites of who used the device before, not even those that never reached the backend. */
async function clearOthers(): Promise<void> {
  const [owner, account] = await Promise.all([getMeta(OWNER), eigeneKontoId()]);
  if (!account || owner === account) return;
  if (owner) {
    await writeList([]);
    await writeRemoved([]);
  } else if ((await readList()).length === 0) return;
  await setMeta(OWNER, account);
}

async function deleteRemoved(account: string): Promise<void> {
  const deleted: FavoriteKey[] = [];
  for (const { ref_type, ref_key } of await change(readRemoved)) {
    const { error } = await rows().delete().match({ profile_id: account, ref_type, ref_key });
    if (!error) deleted.push({ ref_type, ref_key });
  }
  // More may have been removed in the meantime.
  if (deleted.length > 0) await change(async () => writeRemoved(without(await readRemoved(), deleted)));
}

async function sendNew(account: string): Promise<void> {
  const unsent = (await change(readList)).filter(({ synced }) => !synced);
  if (unsent.length === 0) return;
  await rows().upsert(
    unsent.map(({ synced, ...favorite }) => ({ profile_id: account, ...favorite })),
    { onConflict: "profile_id,ref_type,ref_key", ignoreDuplicates: true },
  );
}

async function takeOver(account: string, stored: Omit<Favorite, "synced">[]): Promise<void> {
  if ((await eigeneKontoId()) !== account) return;
  const kept = without(stored, await readRemoved()).map((row) => ({ ...row, synced: true }));
  const unsent = (await readList()).filter(({ synced }) => !synced);
  await writeList([...kept, ...without(unsent, kept)]);
  await setMeta(OWNER, account);
}
