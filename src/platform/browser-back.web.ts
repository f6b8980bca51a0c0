let holder: (() => void) | null = null;
let isReturning = false;

// The app's entry loads this module before the router, which would otherwise have left the screen already.
window.addEventListener("popstate", (event) => {
  if (!holder && !isReturning) return;
  event.stopImmediatePropagation();
  isReturning = !isReturning;
  if (!isReturning) return;
  history.forward();
  holder?.();
});

/** Keeps the page where it is when the browser's back button is pressed, and reports it. Returns the way to stop. */
export function holdBrowserBack(onBack: () => void): () => void {
  holder = onBack;
  return () => {
    holder = null;
  };
}
