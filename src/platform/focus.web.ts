/** Remembers what has the focus; the answer gives it back, unless something else has it by then. */
export function holdFocus(): () => void {
  const holder = document.activeElement;
  return () => {
    if (holder instanceof HTMLElement && document.activeElement === document.body) holder.focus();
  };
}
