import { useLayoutEffect, useRef } from "react";
import type { Text } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import type { FitTextProps } from "./fit-text";

// Browsers do not shrink a text to its box, so it is measured once it is there.
function shrink(element: HTMLElement | null, min: number) {
  if (!element) return;
  element.style.fontSize = "";
  if (element.scrollWidth <= element.clientWidth) return;
  // Both widths are rounded, so a text of exactly the box's width could still be cut.
  const share = (element.clientWidth - 1) / element.scrollWidth;
  const size = Number.parseFloat(getComputedStyle(element).fontSize);
  element.style.fontSize = `${size * Math.max(min, share)}px`;
}

export function FitText({ min = 0.8, ...rest }: FitTextProps) {
  const text = useRef<Text>(null);
  const fit = () => shrink(text.current as unknown as HTMLElement | null, min);

  useLayoutEffect(fit, [min, rest.children]);

  // The box changes when the phone is turned, and when a hidden screen is shown.
  return <GTxt {...rest} ref={text} numberOfLines={1} onLayout={fit} />;
}
