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

export function memo<T>(name: string, laden: () => Promise<T>, lifetimeMs: number): MemoizedLoader<T> {
  let platz: { at: number; promise: Promise<T> } | null = null;

  const read = (): Promise<T> => {
    watchAccount();
    const jetzt = Date.now();
    if (platz && !sollNeuLaden(platz.at, jetzt, false, lifetimeMs)) return platz.promise;
    const promise = spanne(name, laden);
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
