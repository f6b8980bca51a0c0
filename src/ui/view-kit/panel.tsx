/*
 * Puts its children on a glass surface that is pressable only when `onPress` is given. Both forms
 * take the same `surface` props, so tier, radius and padding cannot drift apart.
 */
import type { ReactNode } from "react";
import { GlassPanel, GlassPressable } from "@/ui/glass/glass-panel";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { VA_RADIUS } from "./constants";

export interface PanelProps {
  children?: ReactNode;
  hero?: boolean;
  onPress?: () => void;
  /**
   * Takes effect only together with `onPress`; a plain panel does not pass it on.
   */
  accessibilityLabel?: string;
  className?: string;
}

export function Panel({ children, hero = false, onPress, accessibilityLabel, className }: PanelProps) {
  const surface = {
    tier: hero ? "mid" : "quiet",
    radius: VA_RADIUS.panel,
    className: mergeClasses(hero ? "p-[18px]" : "p-4", className),
  } as const;
  if (!onPress) return <GlassPanel {...surface}>{children}</GlassPanel>;
  return (
    <GlassPressable {...surface} onPress={onPress} accessibilityLabel={accessibilityLabel}>
      {children}
    </GlassPressable>
  );
}

export function HeroPanel(props: Omit<PanelProps, "hero">) {
  // `hero` stands after the spread so that nothing in `props` can override it.
  return <Panel {...props} hero />;
}
