/*
 * Writes the name as two nested texts, the second half in a weaker or different colour. The outer
 * text carries one label for both halves.
 */
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { PlainText } from "@/ui/primitives/plain-text";
import { mitDeckkraft } from "@/ui/theme/translucent";

export interface WordmarkProps {
  size?: number;
  /** For grounds that know no theme, written as "#" and six digits. */
  color?: string;
}

/**
 * A given `color` overrides the skin's colours in both halves, the second at 0.6 opacity.
 */
export function Wordmark({ size = 18, color }: WordmarkProps) {
  const glass = useGlassSkin();
  const [face, first, second] = glass
    ? ["font-manrope-bold", "text-gink", "text-gink/55"]
    : ["font-lexend-bold", "text-white", "text-gold"];
  // Spacing grows with the size: 18 gives 0.36.
  const style = { fontSize: size, letterSpacing: size * 0.02 };
  return (
    <PlainText
      className={`${face} ${first}`}
      style={[style, color !== undefined && { color }]}
      accessibilityLabel="Lobbit"
    >
      LOB
      <PlainText
        className={`${face} ${second}`}
        style={[style, color !== undefined && { color: mitDeckkraft(color, 0.6) }]}
      >
        BIT
      </PlainText>
    </PlainText>
  );
}
