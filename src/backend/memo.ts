import { onAccountChange } from "./account-watch";
import { spanne } from "./measure";
import { sollNeuLaden } from "./reload";

/** A loader whose result several screens share for a while. */
export type MemoizedLoader<T> = { (): Promise<T>; verwerfen: () => void };

const alle = new Set<() => void>();

export function leereAlleMemos(): void {
  for (const verwerfen of alle) verwerfen();
}

const watchAccount = onAccountChange(leereAlleMemos);

/**
 * Shares an answer for a while. With `stillHolds`, which asks for less than the whole, an answer that is old is kept for
 * as long as it says so.
 */
export function memo<T>(
  name: string,
  laden: () => Promise<T>,
  lifetimeMs: number,
  stillHolds?: (answer: T) => Promise<boolean>,
): MemoizedLoader<T> {
  let platz: { at: number; promise: Promise<T> } | null = null;

  const renew = async (before: Promise<T>): Promise<T> => {
    const answer = await before;
    return (await stillHolds?.(answer)) ? answer : spanne(name, laden);
  };

  const read = (): Promise<T> => {
    watchAccount();
    const jetzt = Date.now();
    if (platz && !sollNeuLaden(platz.at, jetzt, false, lifetimeMs)) return platz.promise;
    const promise = platz && stillHolds ? renew(platz.promise) : spanne(name, laden);
    const entry = { at: jetzt, promise };
    platz = entry;
    promise.catch(() => {
      if (platz === entry) platz = null;
    });
    return promise;
  };
  const verwerfen = () => {
    platz = null;
  };

  alle.add(verwerfen);
  return Object.assign(read, { verwerfen });
}

/**
 * A loader of many things at once, by their ids. Each is kept for a while; beyond `most` the oldest go. It gives one
 * promise a thing, so that whoever can do without some of them loses only those.
 */
export function memoEach<T>(
  load: (ids: readonly string[]) => Promise<ReadonlyMap<string, T>>,
  lifetimeMs: number,
  most: number,
): { (ids: readonly string[]): Promise<T | undefined>[]; verwerfen: () => void } {
  const kept = new Map<string, { at: number; thing: Promise<T | undefined> }>();

  const read = (ids: readonly string[]) => {
    watchAccount();
    const jetzt = Date.now();
    const missing = ids.filter((id) => sollNeuLaden(kept.get(id)?.at ?? null, jetzt, false, lifetimeMs));
    const answer = missing.length > 0 ? load(missing) : null;
    for (const id of missing) {
      const thing = answer!.then((things) => things.get(id));
      const entry = { at: jetzt, thing };
      kept.delete(id);
      kept.set(id, entry);
      thing.catch(() => {
        if (kept.get(id) === entry) kept.delete(id);
      });
    }
    const things = ids.map((id) => kept.get(id)!.thing);
    for (const id of [...kept.keys()].slice(0, Math.max(0, kept.size - most))) kept.delete(id);
    return things;
  };
  const verwerfen = () => kept.clear();

  alle.add(verwerfen);
  return Object.assign(read, { verwerfen });
}
