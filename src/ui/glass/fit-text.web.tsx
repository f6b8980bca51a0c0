import { useLayoutEffect, useRef } from "react";
import { Text } from "react-native";
import type { FitTextProps } from "./fit-text";

// Browsers do not shrink a text to its box, so it is measured once it is there.
function shrink(element: HTMLElement, min: number) {
  element.style.fontSize = "";
  const share = element.clientWidth / element.scrollWidth;
  if (!(share < 1)) return;
  const size = Number.parseFloat(getComputedStyle(element).fontSize);
  element.style.fontSize = `${size * Math.max(min, share)}px`;
}

export function FitText({ min, ...rest }: FitTextProps) {
  const text = useRef<Text>(null);

  useLayoutEffect(() => shrink(text.current as unknown as HTMLElement, min), [min, rest.children]);

  return <Text {...rest} ref={text} numberOfLines={1} />;
}
