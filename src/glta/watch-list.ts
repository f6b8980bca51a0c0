/*
 * Keeps the saved tournaments as a JSON list of guids in the device's key-value store. Every
 * change reads the list, alters it and writes it back in turn, then tells the subscribers.
 * gltaWatchList binds all this to one account for the star button.
 */
import { inTurn } from "@/common/in-turn";
import { keyValue } from "@/platform/key-value";
import { listChanges } from "@/tournaments/list-changes";
import type { WatchListAccess } from "@/tournaments/use-stars";

// The GLTA tournaments that an account saved. Each account has its own list on this device.

const changes = listChanges();
export const gltaMerklisteAbonnieren = changes.subscribe;
export const gltaMerklisteStand = changes.count;

/**
 * Trimmed, so " me " and "me" share one list and one queue. Null means that nobody is signed in.
 */
export const merklisteSchluessel = (accountId: string | null | undefined): string | null => {
  const id = accountId?.trim();
  return id ? `lb.gltaTurnierMerkliste.${id}` : null;
};

/** A damaged value is an empty list. */
export function merklisteLesen(raw: string | null): string[] {
  try {
    const stored: unknown = JSON.parse(raw || "[]");
    if (!Array.isArray(stored)) return [];
    return [...new Set(stored.filter((guid): guid is string => typeof guid === "string" && !!guid.trim()))];
  } catch {
    return [];
  }
}

/**
 * Removing the guid first prevents duplicates; saving "x" again in ["x","y"] gives ["y","x"].
 */
export const merklisteToggle = (list: readonly string[], guid: string, on: boolean): string[] => [
  ...list.filter((other) => other !== guid),
  ...(on ? [guid] : []),
];

export async function listGltaMerkliste(accountId: string | null | undefined): Promise<string[]> {
  const key = merklisteSchluessel(accountId);
  return key ? merklisteLesen(await keyValue.get(key)) : [];
}

/** `source` names the screen that makes the change. */
export async function toggleGltaMerkliste(
  accountId: string | null | undefined,
  guid: string,
  on: boolean,
  source?: string,
): Promise<void> {
  const key = merklisteSchluessel(accountId);
  if (!key) throw new Error("nicht angemeldet");
  // Reading and writing must share one turn. Two quick changes would otherwise start from the same
  // list, and the later write would undo the earlier one.
  await inTurn(key, async () => {
    const list = merklisteLesen(await keyValue.get(key));
    await keyValue.set(key, JSON.stringify(merklisteToggle(list, guid, on)));
  });
  // Reported only after the write, so that a subscriber who reads again finds the new list. A
  // failed write rejects before this point.
  changes.report(source);
}

export const gltaWatchList = (accountId: string | null): WatchListAccess => ({
  world: "glta",
  read: () => listGltaMerkliste(accountId),
  save: (guid, on) => toggleGltaMerkliste(accountId, guid, on),
  subscribe: changes.subscribe,
});
