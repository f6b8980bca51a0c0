import { DatabaseInUseError } from "./database-in-use";
import type { SqlConnection } from "./sqlite";
import { copyWithout, statementsOf } from "./sqlite-statements";

// A page that is being left or reloaded lets go of the database only shortly after the next one has started.
const HANDOVER_MS = 2000;

/** Holds the lock until the page ends. */
async function claimDatabase(): Promise<void> {
  const signal = AbortSignal.timeout(HANDOVER_MS);
  await new Promise<void>((resolve, reject) => {
    const forever = () => new Promise<never>(() => resolve());
    navigator.locks
      .request("lobbit-database", { signal }, forever)
      .catch(() => reject(new DatabaseInUseError()));
  });
}

/** Where the library keeps its files. */
const FOLDER = "expo-sqlite";
const RELEASE_MS = 6000;
const AGAIN_MS = 50;

async function areFilesFree(): Promise<boolean> {
  const root = await navigator.storage.getDirectory();
  const folder = await root.getDirectoryHandle(FOLDER).catch(() => null);
  try {
    for await (const file of folder?.values() ?? []) {
      // Refused as long as anybody has the file open. What it would write is thrown away.
      if (file instanceof FileSystemFileHandle) await (await file.createWritable?.())?.abort();
    }
    return true;
  } catch {
    return false;
  }
}

/** A page that ended in the middle of writing keeps the files open a little longer than its lock. */
async function filesReleased(): Promise<void> {
  const latest = Date.now() + RELEASE_MS;
  while (!(await areFilesFree())) {
    if (Date.now() > latest) throw new DatabaseInUseError();
    await new Promise((resolve) => setTimeout(resolve, AGAIN_MS));
  }
}

/** How many files the library makes at its first start. It needs several at a time, and never adds any. */
const FILES = 6;

/** A page that ended during that start has left some of them, with which nothing could be written. */
async function completeFiles(): Promise<void> {
  const root = await navigator.storage.getDirectory();
  const folder = await root.getDirectoryHandle(FOLDER).catch(() => null);
  const names = [];
  for await (const name of folder?.keys() ?? []) names.push(name);
  for (let made = names.length; made > 0 && made < FILES; made++) {
    await folder?.getFileHandle(crypto.randomUUID(), { create: true });
  }
}

let claimed: Promise<void> | null = null;

export async function openDatabase(name: string): Promise<SqlConnection> {
  // Asked before the library is: its worker is lost for good once it has failed on files that another tab holds.
  claimed ??= claimDatabase();
  // Fetched with the first use; the first screen shows nothing of the database.
  const [{ openDatabaseAsync }] = await Promise.all([
    import("expo-sqlite"),
    claimed.then(filesReleased).then(completeFiles),
  ]);
  const database = await openDatabaseAsync(name);
  return {
    ...statementsOf(database),
    exportFile: async (clean) => {
      const copy = await openDatabaseAsync(":memory:");
      try {
        await copyWithout(database, copy, clean);
        return URL.createObjectURL(new Blob([new Uint8Array(await copy.serializeAsync())]));
      } finally {
        await copy.closeAsync();
      }
    },
  };
}
