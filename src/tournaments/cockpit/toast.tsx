import { useCallback, useEffect, useRef, useState } from "react";
import { useSafeAreaInsets } from "react-native-safe-area-context";
import { ShareSurface } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { LiveRegion } from "@/ui/primitives/live-region";
import { VA_KOPF_MIN } from "@/ui/view-kit/constants";

const TOAST_MS = 2800;

/** A text that is shown for a moment; a newer one takes its place. */
export function useToast(): [text: string | null, show: (text: string) => void] {
  const [text, setText] = useState<string | null>(null);
  const timer = useRef<ReturnType<typeof setTimeout>>(undefined);
  useEffect(() => () => clearTimeout(timer.current), []);
  const show = useCallback((next: string) => {
    clearTimeout(timer.current);
    timer.current = setTimeout(() => setText(null), TOAST_MS);
    setText(next);
  }, []);
  return [text, show];
}

/** Lies over the top of a screen's content, so that nothing moves under the user's finger. */
export function Toast({ text }: { text: string | null }) {
  const { top } = useSafeAreaInsets();
  return (
    <LiveRegion
      news={text}
      className="pointer-events-none absolute inset-x-4"
      style={{ top: top + VA_KOPF_MIN }}
    >
      {text ? (
        <ShareSurface tier="active" radius={14} className="border border-gline-mid px-4 py-3">
          <GTxt variant="vaRow">{text}</GTxt>
        </ShareSurface>
      ) : null}
    </LiveRegion>
  );
}
