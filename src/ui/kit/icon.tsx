import MaterialCommunityIcons from "@expo/vector-icons/MaterialCommunityIcons";
import type { ComponentProps } from "react";
import { Text, type TextStyle } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";

export type IconName = ComponentProps<typeof MaterialCommunityIcons>["name"];

export interface IconProps {
  name: IconName;
  size?: number;
  color?: string;
}

const GLYPHS = MaterialCommunityIcons.getRawGlyphMap();
const FAMILY = MaterialCommunityIcons.getFontFamily();

// A browser fills the icons in when their font arrives; without it they stay empty, and keep their place.
MaterialCommunityIcons.loadFont().catch(() => undefined);

export function Icon({ name, size = 22, color }: IconProps) {
  const { ink } = useGlas();
  const own = useGlassSkin() ? ink : colors.white;
  const style: TextStyle = {
    fontFamily: FAMILY,
    fontSize: size,
    lineHeight: size,
    width: size,
    height: size,
    color: color ?? own,
  };
  return (
    <Text aria-hidden allowFontScaling={false} selectable={false} style={style}>
      {glyph(name)}
    </Text>
  );
}

function glyph(name: IconName): string {
  const code = GLYPHS[name];
  return typeof code === "number" ? String.fromCodePoint(code) : "";
}
