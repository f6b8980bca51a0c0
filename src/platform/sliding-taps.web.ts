/** From about here on, browsers take a touch for no tap any more. */
const SLID_PX = 8;

const keyAt = (target: Element | null) => target?.closest<HTMLElement>("[role=button]") ?? null;

/**
 * Presses a key also when the finger slid on it, as fingers do that hold a racket. What scrolled, or ended beside the
 * key, stays no tap. Nor does pulling the keys down reload the page. Ends with the returned function.
 */
export function keepSlidingTaps(keys: unknown): () => void {
  const area = keys as HTMLElement;
  const page = document.documentElement.style;
  const listening = new AbortController();
  const { signal } = listening;
  let start: Touch | null = null;

  area.addEventListener(
    "touchstart",
    ({ touches }) => {
      start = touches.length === 1 ? touches[0]! : null;
    },
    { signal, passive: true },
  );
  area.addEventListener(
    "scroll",
    () => {
      start = null;
    },
    { signal, capture: true },
  );
  area.addEventListener(
    "touchend",
    (event) => {
      const end = event.changedTouches[0];
      const key = start && keyAt(start.target as Element);
      if (!start || !end || !key) return;
      const slid = Math.hypot(end.clientX - start.clientX, end.clientY - start.clientY) > SLID_PX;
      if (!slid || keyAt(document.elementFromPoint(end.clientX, end.clientY)) !== key) return;
      // The browser may still take it for a tap, and would press the key again.
      if (event.cancelable) event.preventDefault();
      key.click();
    },
    { signal, passive: false },
  );
  page.overscrollBehaviorY = "none";
  return () => {
    listening.abort();
    page.overscrollBehaviorY = "";
  };
}
