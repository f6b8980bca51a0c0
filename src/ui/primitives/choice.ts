/** One entry of a control that has exactly one selected value. */
export interface Choice<V> {
  value: V;
  label: string;
}
