/*
 * Glass buttons that lead elsewhere, each with a label, an optional icon in front and an arrow at
 * the end, and the wrapping row that holds them.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS } from "./constants";

export interface ShortcutProps {
  label: string;
  icon?: IconName;
  onPress: () => void;
}

/** A small way to another screen; shortcuts of one row share its width. */
export function Shortcut({ label, icon, onPress }: ShortcutProps) {
  const glas = useGlas();
  return (
    <GlassPressable
      radius={VA_RADIUS.shortcut}
      className="min-h-12 min-w-[140px] grow basis-0 flex-row items-center gap-2 px-3 py-2"
      onPress={onPress}
      accessibilityLabel={label}
    >
      {icon ? <Icon name={icon} size={17} color={glas.tinte(0.85)} /> : null}
      <GTxt variant="vaRow" className="flex-1 text-[12px] leading-[16px]" numberOfLines={2}>
        {label}
      </GTxt>
      <Icon name="chevron-right" size={17} color={glas.tinte(0.7)} />
    </GlassPressable>
  );
}

export function ShortcutRow({ children }: { children?: ReactNode }) {
  // Shortcuts start from no width, never go below 140 and grow to fill their line. In a row 300
  // wide two fit, a third would need more than 420, so it wraps and takes the next line alone.
  return <View className="flex-row flex-wrap gap-2.5">{children}</View>;
}
