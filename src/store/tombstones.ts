import { getMeta, updateMeta } from "./meta";

const KEY = "tombstones";
const KEPT = 2000;

const listed = (value: string | null): string[] => (value === null ? [] : JSON.parse(value));

/** The ids of deleted matches and tournaments, which no restore may bring back. */
export async function getTombstones(): Promise<Set<string>> {
  try {
    return new Set(listed(await getMeta(KEY)));
  } catch {
    return new Set();
  }
}

/** Never fails: what is deleted stays deleted on the device, with or without its mark. */
export async function addTombstone(id: string): Promise<void> {
  try {
    await updateMeta(KEY, (value) => {
      const ids = listed(value);
      return JSON.stringify((ids.includes(id) ? ids : [...ids, id]).slice(-KEPT));
    });
  } catch {
    // The next deletion writes its own mark again.
  }
}
