// The last one to hold the button is what lies on top.
const holders: (() => void)[] = [];
let isReturning = false;

// In the capture phase, so that the router, which would leave the screen, hears of it later or never.
window.addEventListener(
  "popstate",
  (event) => {
    const holder = holders.at(-1);
    if (!holder && !isReturning) return;
    event.stopImmediatePropagation();
    isReturning = !isReturning;
    if (!isReturning) return;
    history.forward();
    holder?.();
  },
  true,
);

/** Keeps the page where it is when the browser's back button is pressed, and reports it. Returns the way to stop. */
export function holdBrowserBack(onBack: () => void): () => void {
  holders.push(onBack);
  return () => {
    holders.splice(holders.indexOf(onBack), 1);
  };
}
