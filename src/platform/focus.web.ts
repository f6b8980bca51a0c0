/** Remembers what has the focus; the answer gives it back, unless something else has it by then. */
export function holdFocus(): () => void {
  const holder = document.activeElement;
  return () => {
    if (holder instanceof HTMLElement && document.activeElement === document.body) holder.focus();
  };
}

/** Moves the focus to the first button of what covers the screen; the answer gives it back once that has gone. */
export function moveFocusInto(layer: unknown): () => void {
  const giveBack = holdFocus();
  (layer as HTMLElement).querySelector<HTMLElement>("[role=button]")?.focus();
  return giveBack;
}
