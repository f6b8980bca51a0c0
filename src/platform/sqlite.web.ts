import { openDatabaseAsync } from "expo-sqlite";
import { DatabaseInUseError } from "./database-in-use";
import type { SqlConnection } from "./sqlite";

// A page that is being left or reloaded lets go of its lock only shortly after the next one has started.
const HANDOVER_MS = 2000;

/**
 * Asks for the database before the library does: its worker cannot be used again after it has failed on a
 * file that another tab holds. The lock ends with the page.
 */
async function claim(name: string): Promise<() => void> {
  if (!navigator.locks) return () => {};
  return new Promise((resolve, reject) => {
    const options = { signal: AbortSignal.timeout(HANDOVER_MS) };
    const held = () => new Promise<void>((release) => resolve(release));
    navigator.locks.request(`database:${name}`, options, held).catch(() => reject(new DatabaseInUseError()));
  });
}

export async function openDatabase(name: string): Promise<SqlConnection> {
  const release = await claim(name);
  try {
    const database = await openDatabaseAsync(name);
    return {
      run: async (sql, values = []) => (await database.runAsync(sql, values)).changes,
      first: (sql, values = []) => database.getFirstAsync(sql, values),
      all: (sql, values = []) => database.getAllAsync(sql, values),
      exec: (script) => database.execAsync(script),
      exportFile: async () => {
        const bytes = await database.serializeAsync();
        return URL.createObjectURL(new Blob([new Uint8Array(bytes)]));
      },
      close: async () => {
        await database.closeAsync();
        release();
      },
    };
  } catch (error) {
    release();
    throw error;
  }
}
