import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { type FetchedLog, missingLogs, storeLogs } from "@/store/restore-batch";

// Short answers: a slow line gets on, the screen can react in between, and a tap on court waits for one of them at most.
const BLOCK = 10;
const AT_ONCE = 3;

/** The logs that are on their way, by match id. */
const underway = new Map<string, Promise<void>>();

async function fetchBlock(ids: string[]): Promise<void> {
  const columns: string = "match_id, match:payload->match, log:payload->>events";
  const { data } = await backend
    .from("match_backups")
    .select(columns)
    .filter("match_id", "in", inList(ids))
    .overrideTypes<FetchedLog[], { merge: false }>()
    .throwOnError();
  // Nobody is signed in any more, or somebody else: then the other blocks are not to be had either.
  if (data.length === 0) throw new Error("no backups");
  await storeLogs(data);
}

function fetchOnce(ids: string[]): Promise<unknown> {
  const open = ids.filter((id) => !underway.has(id));
  if (open.length > 0) {
    const fetching = fetchBlock(open).finally(() => {
      for (const id of open) underway.delete(id);
    });
    for (const id of open) underway.set(id, fetching);
  }
  return Promise.all(ids.map((id) => underway.get(id)));
}

/**
 * Brings those of these logs to the device that the backend alone has, in this order. Never fails: what cannot be
 * fetched stays missing.
 */
export async function fetchLogs(ids: readonly string[]): Promise<void> {
  const open = [...ids];
  const fetchNext = async () => {
    while (open.length > 0) {
      // Asked anew each time: a screen may have fetched some for itself.
      const missing = await missingLogs();
      const next = open.splice(0, BLOCK).filter((id) => missing.has(id));
      if (next.length > 0) await fetchOnce(next);
    }
  };
  await Promise.allSettled(Array.from({ length: AT_ONCE }, fetchNext));
}
