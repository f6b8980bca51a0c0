import { inTime } from "@/backend/in-time";
import { heuteLokal } from "@/i18n/formats";
import { getMeta, updateMeta } from "@/store/meta";

const KEY = "last_known";
const KEPT_MAX = 20;
/** A court's connection may be there and never answer. After so long, what was known before is shown. */
export const PATIENCE_MS = 4_000;

type Found = readonly [name: string, found: unknown];

/** What was found today: yesterday's draws have been played. */
interface Kept {
  day: string;
  found: readonly Found[];
}

function foundToday(stored: string | null): Kept["found"] {
  const kept = JSON.parse(stored ?? "null") as Kept | null;
  return kept?.day === heuteLokal() ? kept.found : [];
}

function keep(name: string, found: unknown): Promise<void> {
  return updateMeta(KEY, (stored) => {
    const others = foundToday(stored).filter(([other]) => other !== name);
    const all: Found[] = [...others, [name, found]];
    return JSON.stringify({ day: heuteLokal(), found: all.slice(-KEPT_MAX) } satisfies Kept);
  });
}

/**
 * What the backend says, or what it said earlier today while it cannot be asked: a draw is looked at in the clubhouse
 * and played on a court without a connection. The answer must survive JSON.
 */
export async function orLastKnown<T>(key: readonly unknown[], load: () => Promise<T>): Promise<T> {
  const name = JSON.stringify(key);
  const answer = load().then((found) => {
    void keep(name, found).catch(() => undefined);
    return { found };
  });
  answer.catch(() => undefined);
  const known = await getMeta(KEY)
    .then(foundToday)
    .catch(() => []);
  const last = known.find(([other]) => other === name);
  if (!last) return (await answer).found;
  const before = { found: last[1] as T };
  return ((await inTime(answer, PATIENCE_MS).catch(() => before)) ?? before).found;
}
