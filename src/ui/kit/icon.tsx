import MaterialCommunityIcons from "@expo/vector-icons/MaterialCommunityIcons";
import type { ComponentProps } from "react";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";

export type IconName = ComponentProps<typeof MaterialCommunityIcons>["name"];

export interface IconProps {
  name: IconName;
  size?: number;
  color?: string;
}

export function Icon({ name, size = 22, color }: IconProps) {
  const { ink } = useGlas();
  const own = useGlassSkin() ? ink : colors.white;
  return <MaterialCommunityIcons aria-hidden name={name} size={size} color={color ?? own} />;
}
