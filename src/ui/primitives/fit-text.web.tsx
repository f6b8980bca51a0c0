import { useLayoutEffect, useRef } from "react";
import type { Text } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import type { FitTextProps } from "./fit-text";

/** Texts that are new or have changed, with how far each may shrink. */
const waiting = new Map<HTMLElement, number>();

/**
 * Browsers do not shrink a text to its box, so it is measured once it is there: all of them together right before the
 * next picture, because each size that changes in between would have the whole page laid out anew.
 */
function fitSoon(element: HTMLElement | null, min: number) {
  if (!element) return;
  if (waiting.size === 0) requestAnimationFrame(fitAll);
  waiting.set(element, min);
}

function fitAll() {
  const texts = [...waiting];
  waiting.clear();
  for (const [{ style }] of texts) style.fontSize = "";
  const sizes = texts.map(([element, min]) => {
    const { scrollWidth, clientWidth } = element;
    if (scrollWidth <= clientWidth) return "";
    // Both widths are rounded, so a text of exactly the box's width could still be cut.
    const share = (clientWidth - 1) / scrollWidth;
    return `${Number.parseFloat(getComputedStyle(element).fontSize) * Math.max(min, share)}px`;
  });
  for (const [i, [{ style }]] of texts.entries()) if (sizes[i]) style.fontSize = sizes[i];
}

export function FitText({ min = 0.8, ...rest }: FitTextProps) {
  const text = useRef<Text>(null);
  const fit = () => fitSoon(text.current as unknown as HTMLElement | null, min);

  useLayoutEffect(fit, [min, rest.children]);

  // The box changes when the phone is turned, and when a hidden screen is shown.
  return <GTxt {...rest} ref={text} numberOfLines={1} onLayout={fit} />;
}
