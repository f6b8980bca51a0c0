import { useRef, useState, useSyncExternalStore } from "react";
import type { NativeScrollEvent, NativeSyntheticEvent } from "react-native";
import { useAppWorld } from "@/shell/app-world";
import { useAuth } from "@/shell/session";
import type { AppWorld } from "@/shell/types";
import { GUEST } from "@/shell/world/availability";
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

/** For a scrolling list: it opens where the user left it in this world. */
export function useWeltScroll(schluessel: string) {
  const { konto, welt } = useKontoUndWelt();
  const list = useRef<Scrollable | null>(null);
  const restored = useRef<string | null>(null);

  const onContentSizeChange = (_width: number, height: number) => {
    const wer = `${konto}|${welt}`;
    if (restored.current === wer) return;
    const offset = weltZustandLesen(konto, welt, schluessel, 0);
    // The list still grows while it draws its rows.
    if (offset > 0 && height < offset) return;
    restored.current = wer;
    if (offset <= 0) return;
    list.current?.scrollToOffset?.({ offset, animated: false });
    list.current?.scrollTo?.({ y: offset, animated: false });
  };

  return {
    ref: (next: Scrollable | null) => {
      if (!next || next === list.current) return;
      list.current = next;
      restored.current = null;
    },
    onScroll: ({ nativeEvent }: NativeSyntheticEvent<NativeScrollEvent>) =>
      weltZustandSchreiben(konto, welt, schluessel, nativeEvent.contentOffset.y, true),
    scrollEventThrottle: 64,
    onContentSizeChange,
  };
}
