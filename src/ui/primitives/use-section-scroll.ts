import { useRef } from "react";
import type { ScrollView } from "react-native";

const SPACE_ABOVE = 8;

/** Scrolls once to the section that a link names, as soon as `onLage` has told its place. */
export function useSectionScroll(section: string | readonly string[] | null | undefined) {
  const scrollRef = useRef<ScrollView>(null);
  const isDone = useRef(false);
  const onLage = (id: string, y: number) => {
    if (isDone.current || id !== section) return;
    isDone.current = true;
    requestAnimationFrame(() =>
      scrollRef.current?.scrollTo({ y: Math.max(0, y - SPACE_ABOVE), animated: false }),
    );
  };
  return { scrollRef, onLage };
}
