import { useRef, useState, useSyncExternalStore } from "react";
import type { LayoutChangeEvent, NativeScrollEvent, NativeSyntheticEvent } from "react-native";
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

/** While the content still grows within this time, the list is on its way back. */
const SETTLING_MS = 1000;

/** For a scrolling list that shows one world: it opens where the user left it there. */
export function useWeltScroll(schluessel: string) {
  const { konto, welt } = useKontoUndWelt();
  const list = useRef<Scrollable | null>(null);
  const isBack = useRef(false);
  const grownAt = useRef(0);
  const screen = useRef(0);

  const onContentSizeChange = (_width: number, height: number) => {
    if (isBack.current) return;
    grownAt.current = Date.now();
    const wanted = weltZustandLesen(konto, welt, schluessel, 0);
    const end = Math.max(0, height - screen.current);
    isBack.current = wanted <= end;
    // A virtualised list draws further rows only when it stands at the end of those it has.
    const offset = Math.min(wanted, end);
    if (offset <= 0) return;
    list.current?.scrollToOffset?.({ offset, animated: false });
    list.current?.scrollTo?.({ y: offset, animated: false });
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    // A browser tells of the last move a moment later, and of a list that is gone by then that it stands at its top.
    if (!list.current) return;
    // What a list reports on its way back is not where the user left it.
    if (!isBack.current && Date.now() - grownAt.current < SETTLING_MS) return;
    isBack.current = true;
    weltZustandSchreiben(konto, welt, schluessel, nativeEvent.contentOffset.y, true);
  };

  return {
    ref: (next: Scrollable | null) => {
      list.current = next;
    },
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      screen.current = nativeEvent.layout.height;
    },
    onScroll,
    scrollEventThrottle: 64,
    onContentSizeChange,
  };
}
