import { getMeta, type MetaEdit, updateMeta } from "./meta";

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

/** The mark of one deletion. A list that cannot be read stays as it is: it must not stop the deletion. */
export const tombstoneFor = (id: string): MetaEdit => ({
  key: KEY,
  change(value) {
    try {
      const ids = listed(value);
      return JSON.stringify((ids.includes(id) ? ids : [...ids, id]).slice(-KEPT));
    } catch {
      return value ?? "[]";
    }
  },
});

/** Never fails: what is deleted stays deleted on the device, with or without its mark. */
export async function addTombstone(id: string): Promise<void> {
  const { key, change } = tombstoneFor(id);
  await updateMeta(key, change).catch(() => {});
}

/** For matches that are there again. */
export async function removeTombstones(ids: readonly string[]): Promise<void> {
  const marked = await getTombstones();
  if (!ids.some((id) => marked.has(id))) return;
  await updateMeta(KEY, (value) => JSON.stringify(listed(value).filter((id) => !ids.includes(id))));
}
