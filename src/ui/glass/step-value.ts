import { haptics } from "@/platform/haptics";

export interface StepRange {
  value: number;
  min: number;
  max: number;
  onChange: (value: number) => void;
}

/** Takes a stepper's value one further, and keeps it in its range. */
export function stepValue({ value, min, max, onChange }: StepRange, by: -1 | 1): void {
  const next = Math.min(max, Math.max(min, value + by));
  if (next === value) return;
  haptics.selection();
  onChange(next);
}
