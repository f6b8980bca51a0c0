import { backend } from "@/backend/client";
import { inList } from "@/backend/filters";
import { listAllMatches } from "../matches";
import { type FetchedLog, missingLogs, storeLogs } from "./missing-logs";

// Short answers: a slow line gets on, and the screen can react in between.
const BLOCK = 10;
const AT_ONCE = 3;

/** What has been asked for since somebody began to wait, by match id. */
const asked = new Map<string, Promise<void>>();
let waiting = 0;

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
  // A tap on court waits for what is being written.
  const isOnCourt = (await listAllMatches()).some(({ status }) => status === "live");
  for (const logs of isOnCourt ? data.map((log) => [log]) : [data]) await storeLogs(logs);
}

function fetchOnce(ids: string[]): Promise<unknown> {
  const open = ids.filter((id) => !asked.has(id));
  if (open.length > 0) {
    const fetching = fetchBlock(open).catch((error) => {
      for (const id of open) asked.delete(id);
      throw error;
    });
    for (const id of open) asked.set(id, fetching);
  }
  return Promise.all(ids.map((id) => asked.get(id)));
}

/**
 * Brings those of these logs to the device that the backend alone has, in this order. Never fails: what cannot be
 * fetched stays missing.
 */
export async function fetchLogs(ids: readonly string[]): Promise<void> {
  const missing = await missingLogs();
  const open = ids.filter((id) => missing.has(id));
  if (open.length === 0) return;
  const fetchNext = async () => {
    for (let next = open.splice(0, BLOCK); next.length > 0; next = open.splice(0, BLOCK))
      await fetchOnce(next);
  };
  waiting += 1;
  await Promise.allSettled(Array.from({ length: AT_ONCE }, fetchNext));
  waiting -= 1;
  if (waiting === 0) asked.clear();
}
