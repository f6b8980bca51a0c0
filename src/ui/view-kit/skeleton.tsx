/*
 * Placeholders for content that is loading: a wrapper that announces the wait, bars and cards to
 * put inside it, and a variant that takes its size from real content. The bars and cards carry no
 * spoken text, so they rely on the wrapper to tell a screen reader what is going on.
 */
import type { ReactNode } from "react";
import { type DimensionValue, View } from "react-native";
import { useT } from "@/i18n/provider";
import { GlassPanel } from "@/ui/glass/glass-panel";
import { SILENT, Spoken } from "@/ui/primitives/spoken";
import { VA_RADIUS } from "./constants";

export interface SkeletonProps {
  children?: ReactNode;
  label?: string;
  className?: string;
}

/** Stands in for content that is still loading. */
export function Skelett({ children, label, className }: SkeletonProps) {
  const t = useT();
  // A given `className` replaces the default gap, so the caller must then set the spacing between
  // the children.
  return (
    <Spoken label={label ?? t("va.gemeinsam.laedt")} aria-busy className={className ?? "gap-3"}>
      {children}
    </Spoken>
  );
}

export interface SkeletonBarProps {
  breite?: DimensionValue;
  hoehe?: number;
  rund?: boolean;
}

export function SkelettBalken({ breite, hoehe = 12, rund = false }: SkeletonBarProps) {
  // Half the height makes the ends fully round. Without `rund` it is only the upper limit: a bar
  // 12 high gets the pill radius, but at most 6.
  const half = hoehe / 2;
  return (
    <View
      className="bg-gtrack"
      style={{ width: breite, height: hoehe, borderRadius: rund ? half : Math.min(VA_RADIUS.pill, half) }}
    />
  );
}

export interface SkeletonCardProps {
  hoehe?: number;
  radius?: keyof typeof VA_RADIUS;
  className?: string;
  children?: ReactNode;
}

export function SkelettKarte({ hoehe, radius = "karte", className, children }: SkeletonCardProps) {
  // Without `hoehe` the card is as high as its children.
  return (
    <GlassPanel radius={VA_RADIUS[radius]} className={className} style={{ height: hoehe }}>
      {children}
    </GlassPanel>
  );
}

/** Keeps the room free that `children` will take. They are drawn with stand-in values, neither seen nor read out. */
export function RoomFor({ children }: { children: ReactNode }) {
  // The children are laid out in full and only made transparent, so the grey block gets their
  // size. Leaving them out would let it collapse.
  return (
    <Skelett className="overflow-hidden rounded-[10px] bg-gtrack">
      <View {...SILENT} className="opacity-0">
        {children}
      </View>
    </Skelett>
  );
}
