import { useRef, useState, useSyncExternalStore } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import { useAppWorld } from "../app-world";
import type { AppWorld } from "../types";
import { useAuth } from "../use-auth";
import { GUEST } from "./availability";
import { weltZustandAbonnieren, weltZustandLesen, weltZustandSchreiben } from "./world-state";

/** Whose view choices the screens keep, and for which world. */
export function useKontoUndWelt(): { konto: string; welt: AppWorld } {
  const { session } = useAuth();
  const { world } = useAppWorld();
  return { konto: session?.user.id ?? GUEST, welt: world };
}

type Next<T> = T | ((now: T) => T);

/** Like `useState`, but the value is there again when the user comes back to the screen or to the world. */
export function useWeltZustand<T>(schluessel: string, vorgabe: T): [T, (next: Next<T>) => void] {
  const { konto, welt } = useKontoUndWelt();
  const [erste] = useState(vorgabe);
  const read = () => weltZustandLesen(konto, welt, schluessel, erste);
  const wert = useSyncExternalStore(weltZustandAbonnieren, read, read);
  const setzen = (next: Next<T>) =>
    weltZustandSchreiben(konto, welt, schluessel, next instanceof Function ? next(read()) : next);
  return [wert, setzen];
}

/** A list or a plain scroll view. */
interface Scrollable {
  scrollToOffset?: (to: { offset: number; animated: boolean }) => void;
  scrollTo?: (to: { y: number; animated: boolean }) => void;
}

/** For a scrolling list that shows one world: it opens where the user left it there. */
export function useWeltScroll(schluessel: string) {
  const { konto, welt } = useKontoUndWelt();
  const list = useRef<Scrollable | null>(null);
  /** Until the list is back, or the user moves it, what it reports is not where the user left it. */
  const isBack = useRef(false);
  const left = () => weltZustandLesen(konto, welt, schluessel, 0);

  const onContentSizeChange = () => {
    const offset = left();
    isBack.current ||= offset === 0;
    if (isBack.current) return;
    // As far as it goes: a virtualised list draws further rows only when it stands at the end of those it has.
    list.current?.scrollToOffset?.({ offset, animated: false });
    list.current?.scrollTo?.({ y: offset, animated: false });
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A browser tells of the last move a moment later, and of a list that is gone by then that it stands at its top.
    if (!list.current) return;
    const { y } = nativeEvent.contentOffset;
    isBack.current ||= Math.abs(y - left()) < 1;
    if (isBack.current) weltZustandSchreiben(konto, welt, schluessel, y, true);
  };

  const takeOver = () => {
    isBack.current = true;
  };

  return {
    ref: (next: Scrollable | null) => {
      list.current = next;
    },
    onScroll,
    scrollEventThrottle: 64,
    onContentSizeChange,
    onTouchStart: takeOver,
    onWheel: takeOver,
  };
}
