/*
 * Draws one glyph of the icon font as a Text that screen readers skip and the system's font
 * scaling leaves alone.
 */
import { Text, type TextStyle } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { type IconsShippedByNpmRunIcons, iconGlyphs } from "./icon-glyphs";

export type IconName = keyof IconsShippedByNpmRunIcons;

export interface IconProps {
  name: IconName;
  size?: number;
  color?: string;
}

export function Icon({ name, size = 22, color }: IconProps) {
  const { ink } = useGlas();
  const own = useGlassSkin() ? ink : colors.white;
  // Line height, width and height all equal the font size, so the glyph fills a square, 22 by 22
  // by default.
  const style: TextStyle = {
    fontFamily: "Icons",
    fontSize: size,
    lineHeight: size,
    width: size,
    height: size,
    color: color ?? own,
  };
  return (
    <Text aria-hidden allowFontScaling={false} selectable={false} style={style}>
      {iconGlyphs[name]}
    </Text>
  );
}
