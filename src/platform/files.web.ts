// A browser has no document folder; the files lie in a database of their own.
const STORE = "files";

// An address keeps its file in memory until it is revoked, so each file gets only one.
const addresses = new Map<string, string>();

/**
 * Turns the two events of a database request into a promise.
 */
const settled = <Result>(request: IDBRequest<Result>): Promise<Result> =>
  new Promise((resolve, reject) => {
    request.onsuccess = () => resolve(request.result);
    request.onerror = () => reject(request.error);
  });

let opened: Promise<IDBDatabase> | null = null;

function open(): Promise<IDBDatabase> {
  const request = indexedDB.open("lobbit-files", 1);
  // Runs only when the browser has no database of this version yet, the one time a store can be
  // created.
  request.onupgradeneeded = () => request.result.createObjectStore(STORE);
  return settled(request);
}

async function files(mode: IDBTransactionMode): Promise<IDBObjectStore> {
  // Calls share one connection. A failed opening is cleared, so that the next call tries again
  // instead of getting the same rejection.
  opened ??= open().catch((error) => {
    opened = null;
    throw error;
  });
  // Each call needs a new transaction, because IndexedDB ends one that has no request pending.
  return (await opened).transaction(STORE, mode).objectStore(STORE);
}

function forget(name: string): void {
  const address = addresses.get(name);
  if (address) URL.revokeObjectURL(address);
  addresses.delete(name);
}

export async function keepFile(uri: string, name: string): Promise<void> {
  // Fetched before the transaction begins, which would not outlast the wait.
  const content = await (await fetch(uri)).blob();
  await settled((await files("readwrite")).put(content, name));
  // The old address still shows the former content, so it goes once the new content is stored.
  forget(name);
}

export async function fileUri(name: string): Promise<string | null> {
  const known = addresses.get(name);
  if (known) return known;
  const content: Blob | undefined = await settled((await files("readonly")).get(name));
  if (!content) return null;
  // Another call may have made an address during the read; taking that one keeps it to one per
  // file.
  const address = addresses.get(name) ?? URL.createObjectURL(content);
  addresses.set(name, address);
  return address;
}

export async function removeFile(name: string): Promise<void> {
  await settled((await files("readwrite")).delete(name));
  forget(name);
}

export const readBytes = async (address: string): Promise<Uint8Array<ArrayBuffer>> =>
  new Uint8Array(await (await fetch(address)).arrayBuffer());
