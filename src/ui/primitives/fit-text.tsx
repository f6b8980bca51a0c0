import { Text, type TextProps } from "react-native";

export interface FitTextProps extends TextProps {
  /** How far the text may shrink, as a share of its size. */
  min: number;
}

/** One line that gets smaller before it is cut off. */
export function FitText({ min, ...rest }: FitTextProps) {
  return <Text {...rest} numberOfLines={1} adjustsFontSizeToFit minimumFontScale={min} />;
}
