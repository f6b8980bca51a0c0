/*
 * Shows a label, a value and optional extras on a glass tile. The content is built once and then
 * put on a plain or a pressable surface, depending on whether there is something to press.
 */
import type { ReactNode } from "react";
import { View } from "react-native";
import { GlassPanel, GlassPressable } from "@/ui/glass/glass-panel";
import { GTxt } from "@/ui/glass/glass-text";
import { Icon } from "@/ui/kit/icon";
import { FitText } from "@/ui/primitives/fit-text";
import { useGlas } from "@/ui/theme/theme";

export interface NumberTileProps {
  label: string;
  wert: string;
  sub?: string | null;
  /** Beside the value. */
  viz?: ReactNode;
  /** Under the value. */
  vizUnten?: ReactNode;
  /**
   * Without it the tile is a plain panel and has no arrow.
   */
  onPress?: () => void;
  /** For a tile that unfolds something below it. */
  expanded?: boolean;
}

/** A tile with one number; tiles of one row share its width. */
export function ZahlKachel({ label, wert, sub, viz, vizUnten, onPress, expanded }: NumberTileProps) {
  const glas = useGlas();
  // Undefined and false differ here: a tile that does not unfold points right, a folded one down
  // and an unfolded one up.
  const arrow = expanded === undefined ? "chevron-right" : expanded ? "chevron-up" : "chevron-down";
  // Shared by both surfaces, so a tile looks the same whether or not it can be pressed. The const
  // assertion keeps the literal types.
  const surface = { tier: "quiet", radius: 22, className: "flex-1 gap-1.5 p-4" } as const;
  const inhalt = (
    <>
      <View className="flex-row justify-between gap-1">
        <GTxt variant="label" className="flex-1" numberOfLines={3}>
          {label}
        </GTxt>
        {onPress ? <Icon name={arrow} size={14} color={glas.tinte(0.4)} /> : null}
      </View>
      <View className="flex-row items-center justify-between gap-2">
        <FitText min={0.6} variant="stat" className="min-w-0 shrink text-[28px] leading-[32px]">
          {wert}
        </FitText>
        {viz}
      </View>
      {vizUnten}
      {sub ? (
        <GTxt variant="caption" numberOfLines={2}>
          {sub}
        </GTxt>
      ) : null}
    </>
  );
  if (!onPress) return <GlassPanel {...surface}>{inhalt}</GlassPanel>;
  return (
    <GlassPressable {...surface} aria-expanded={expanded} onPress={onPress}>
      {inhalt}
    </GlassPressable>
  );
}
