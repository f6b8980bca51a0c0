/*
 * Shows a figure above its label and an optional hint, and gives screen readers all three as one
 * text.
 */
import { vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";

export interface StatProps {
  value: string | number;
  label: string;
  hint?: string | null;
  color?: string;
}

/** A figure with its name; those of one row share the width. */
export function Stat({ value, label, hint, color }: StatProps) {
  // One string serves both the display and the spoken label, so 0 is shown as "0".
  const text = String(value);
  return (
    <Spoken label={vorlese(label, text, hint)} className="min-w-0 flex-1">
      <FitText variant="vaValue" className="text-[22px] leading-[28px]" style={color ? { color } : undefined}>
        {text}
      </FitText>
      <GTxt variant="vaMeta">{label}</GTxt>
      {hint ? <GTxt variant="vaMeta">{hint}</GTxt> : null}
    </Spoken>
  );
}
