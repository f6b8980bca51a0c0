/*
 * Shows a short label in a thin rounded frame; the tone colours the text alone, and the frame
 * keeps its quiet line.
 */
import { GTxt } from "@/ui/glass/glass-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export type PillTone = "neutral" | "positive" | "negative";

export interface PillProps {
  label: string;
  tone?: PillTone;
  /**
   * Replaces the visible label when read out, for instance where that is an abbreviation.
   */
  accessibilityLabel?: string;
}

export function Pill({ label, tone = "neutral", accessibilityLabel = label }: PillProps) {
  const { line, tinte } = useGlas();
  const { success, error } = useSemantik();
  // Needs one entry for each `PillTone`; a tone without one would have no colour.
  const farbe = { neutral: tinte(0.8), positive: success, negative: error }[tone];
  return (
    <Spoken
      label={accessibilityLabel}
      className="self-center border px-2 py-[3px]"
      style={{ borderColor: line.quiet, borderRadius: VA_RADIUS.pill }}
    >
      <GTxt variant="vaMeta" className="font-manrope-bold" style={{ color: farbe }} numberOfLines={1}>
        {label}
      </GTxt>
    </Spoken>
  );
}
