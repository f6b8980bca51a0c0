/*
 * Puts an icon in the theme's tint before a text of at most two lines. The row and the text may
 * both shrink, so a long text wraps instead of pushing its neighbours aside.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { useGlas } from "@/ui/theme/theme";

/** A small line about a post, with its picture in front. */
export function Fact({ icon, children }: { icon: IconName; children: ReactNode }) {
  const { tinte } = useGlas();
  return (
    <View className="min-w-0 shrink flex-row items-center gap-1.5">
      <Icon name={icon} size={16} color={tinte(0.7)} />
      <GTxt variant="vaSub" className="shrink" numberOfLines={2}>
        {children}
      </GTxt>
    </View>
  );
}
