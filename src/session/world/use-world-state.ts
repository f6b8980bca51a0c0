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
const SETTLING_MS = 3000;

/** For a scrolling list: it opens where the user left it in this world. */
export function useWeltScroll(schluessel: string) {
  const { konto, welt } = useKontoUndWelt();
  const wer = `${konto}|${welt}`;
  const list = useRef<Scrollable | null>(null);
  const restored = useRef<string | null>(null);
  const grownAt = useRef(0);
  const screen = useRef(0);
  const content = useRef(0);
  const again = useRef<ReturnType<typeof setTimeout>>(undefined);
  const shown = useRef(wer);

  /** The other world's list may still be there for a moment, and tell its own place. */
  const noteWorld = () => {
    if (shown.current === wer) return;
    shown.current = wer;
    restored.current = null;
    grownAt.current = Date.now();
  };

  const goBack = () => {
    if (shown.current !== wer || restored.current === wer) return;
    const wanted = weltZustandLesen(konto, welt, schluessel, 0);
    const end = Math.max(0, content.current - screen.current);
    // A virtualised list draws further rows only when it stands at the end of those it has.
    const offset = Math.min(wanted, end);
    if (wanted <= 0) restored.current = wer;
    if (offset <= 0) return;
    list.current?.scrollToOffset?.({ offset, animated: false });
    list.current?.scrollTo?.({ y: offset, animated: false });
    // A list that is just being drawn does not move.
    clearTimeout(again.current);
    if (Date.now() - grownAt.current < SETTLING_MS) again.current = setTimeout(goBack, 200);
  };

  const onContentSizeChange = (_width: number, height: number) => {
    noteWorld();
    if (restored.current === wer) return;
    grownAt.current = Date.now();
    content.current = height;
    goBack();
  };

  const onScroll = ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) => {
    noteWorld();
    // It moves, perhaps under a finger: nothing pulls it back from there.
    clearTimeout(again.current);
    // What a list reports on its way back is not where the user left it.
    const { y } = nativeEvent.contentOffset;
    const isBack = Math.abs(y - weltZustandLesen(konto, welt, schluessel, 0)) < 2;
    if (restored.current !== wer && !isBack && Date.now() - grownAt.current < SETTLING_MS) return;
    restored.current = wer;
    weltZustandSchreiben(konto, welt, schluessel, y, true);
  };

  return {
    ref: (next: Scrollable | null) => {
      if (!next || next === list.current) return;
      list.current = next;
      restored.current = null;
      grownAt.current = Date.now();
    },
    onLayout: ({ nativeEvent }: LayoutChangeEvent) => {
      screen.current = nativeEvent.layout.height;
    },
    onScroll,
    scrollEventThrottle: 64,
    onContentSizeChange,
  };
}
