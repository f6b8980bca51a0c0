import { GTxt, type GTxtProps } from "@/ui/glass/glass-text";

export interface FitTextProps extends GTxtProps {
  /** How far the text may shrink, as a share of its size. */
  min?: number;
}

/** One line that gets smaller before it is cut off. */
export function FitText({ min = 0.8, ...rest }: FitTextProps) {
  return <GTxt {...rest} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={min} />;
}
