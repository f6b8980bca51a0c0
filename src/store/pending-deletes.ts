import { getMeta, type MetaEdit, setMeta, updateMeta } from "./meta";
import type { PendingCloudDelete } from "./types";

const KEY = "pending_cloud_deletes";
const KEPT = 500;

function listed(value: string | null): PendingCloudDelete[] {
  try {
    const entries: unknown = JSON.parse(value ?? "[]");
    return Array.isArray(entries) ? entries : [];
  } catch {
    return [];
  }
}

const text = (entries: PendingCloudDelete[]): string => JSON.stringify(entries.slice(-KEPT));

const isSame = (a: PendingCloudDelete, b: PendingCloudDelete): boolean =>
  a.id === b.id && a.table === b.table;

/** The backend deletes that failed and wait for the next push, oldest first. */
export async function readPendingDeletes(): Promise<PendingCloudDelete[]> {
  try {
    return listed(await getMeta(KEY));
  } catch {
    return [];
  }
}

/** Replaces the whole queue. To take entries out of it, use `removePendingDeletes`. */
export const writePendingDeletes = (entries: PendingCloudDelete[]): Promise<void> =>
  setMeta(KEY, text(entries));

export const queuedDeletes = (entries: PendingCloudDelete[]): MetaEdit => ({
  key: KEY,
  change(value) {
    const queue = listed(value);
    return text([...queue, ...entries.filter((entry) => !queue.some((queued) => isSame(queued, entry)))]);
  },
});

export const queueCloudDelete = (entry: PendingCloudDelete): Promise<void> =>
  updateMeta(KEY, queuedDeletes([entry]).change);

/** Takes out what has been deleted. Entries that were queued while the push was running stay. */
export const removePendingDeletes = (done: PendingCloudDelete[]): Promise<void> =>
  updateMeta(KEY, (value) =>
    text(listed(value).filter((queued) => !done.some((entry) => isSame(queued, entry)))),
  );
