import { beiKontowechsel } from "./account-watch";
import { spanne } from "./measure";
import { sollNeuLaden } from "./reload";

/** A loader whose result several screens share for a while. */
export type MemoizedLoader<T> = { (): Promise<T>; verwerfen: () => void };

const alle = new Set<() => void>();

export function leereAlleMemos(): void {
  for (const verwerfen of alle) verwerfen();
}

const beobachteKonto = beiKontowechsel(leereAlleMemos);

export function memo<T>(name: string, laden: () => Promise<T>, lebensdauerMs: number): MemoizedLoader<T> {
  let platz: { at: number; promise: Promise<T> } | null = null;

  const lesen = (): Promise<T> => {
    beobachteKonto();
    const jetzt = Date.now();
    if (platz && !sollNeuLaden(platz.at, jetzt, false, lebensdauerMs)) return platz.promise;
    const promise = spanne(name, laden);
    const eigener = { at: jetzt, promise };
    platz = eigener;
    promise.catch(() => {
      if (platz === eigener) platz = null;
    });
    return promise;
  };
  const verwerfen = () => {
    platz = null;
  };

  alle.add(verwerfen);
  return Object.assign(lesen, { verwerfen });
}
