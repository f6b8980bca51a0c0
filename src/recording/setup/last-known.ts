import { inTime } from "@/backend/in-time";

/** A court's connection may be there and never answer. */
const PATIENCE_MS = 4_000;

const known = new Map<string, unknown>();

/**
 * What the backend says, or what it said before while it cannot be asked: a draw is looked at in the clubhouse and
 * played on a court without a connection.
 */
export async function orLastKnown<T>(name: readonly unknown[], load: () => Promise<T>): Promise<T> {
  const key = JSON.stringify(name);
  const answer = load().then((found) => {
    known.set(key, found);
    return { found };
  });
  if (!known.has(key)) return (await answer).found;
  const last = { found: known.get(key) as T };
  return ((await inTime(answer, PATIENCE_MS).catch(() => last)) ?? last).found;
}
