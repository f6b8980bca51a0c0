import {
  createContext,
  type ReactNode,
  startTransition,
  use,
  useEffect,
  useEffectEvent,
  useRef,
  useState,
} from "react";
import { useWindowDimensions, View } from "react-native";
import type { Listeners } from "@/common/listeners";

/** Tells those who wait for it that the reader, or what lies between, has moved. */
export const ScrollNewsContext = createContext<Listeners | null>(null);

export interface WhenNearProps {
  /** About as high as the content will be. */
  height: number;
  children: () => ReactNode;
}

/** A part of a long scrolling screen that is drawn once the reader comes near. Until then its place is kept free. */
export function WhenNear({ height, children }: WhenNearProps) {
  const news = use(ScrollNewsContext);
  const screen = useWindowDimensions().height;
  const place = useRef<View>(null);
  const [isNear, setNear] = useState(news === null);
  const look = useEffectEvent(() =>
    place.current?.measureInWindow((_x, top, _width, high) => {
      // Several parts may come near at once; drawn in slices they leave the scrolling smooth.
      if (top < 2 * screen && top + high > -screen) startTransition(() => setNear(true));
    }),
  );

  useEffect(() => {
    if (isNear || !news) return;
    look();
    return news.subscribe(() => look());
  }, [isNear, news]);

  return isNear ? children() : <View ref={place} style={{ height }} />;
}
