/** One entry of a control that has exactly one selected value. */
export interface Choice<V> {
  value: V;
  label: string;
}

/** Tells screen readers that a button is the selected one: phones read `selected`, browsers `pressed`. */
export const selectedState = (selected: boolean) => ({
  "aria-selected": selected,
  "aria-pressed": selected,
});
