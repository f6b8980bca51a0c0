/*
 * Provides the boxes that content stands on, and the hairline between them. Each one asks for the
 * skin and then renders either a glass component or a plain view with classic colours, so callers
 * never choose between the two. Padding is merged with the caller's classes before that choice and
 * is thus the same in both skins.
 */
import { Pressable, type PressableProps, View, type ViewProps } from "react-native";
import { GlassPanel, GlassPressable } from "@/ui/glass/glass-panel";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { mergeClasses } from "@/ui/theme/merge-classes";

/** A surface for what belongs together. */
export function Card({ className, ...rest }: ViewProps) {
  const classes = mergeClasses("p-4", className);
  if (useGlassSkin()) return <GlassPanel {...rest} className={classes} />;
  return <View {...rest} className={`rounded-card bg-card ${classes}`} />;
}

/**
 * A `Pressable` also takes a function of the press state as style; this narrows it to a plain view
 * style.
 */
export interface PressableCardProps extends Omit<PressableProps, "style"> {
  style?: ViewProps["style"];
}

export function PressableCard({ className, ...rest }: PressableCardProps) {
  const classes = mergeClasses("p-4", className);
  if (useGlassSkin()) return <GlassPressable {...rest} className={classes} />;
  // The role stands before the spread, so a caller can replace it.
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      className={`rounded-card bg-card active:bg-tile ${classes}`}
    />
  );
}

/** A smaller surface, for one thing among several. */
export function Tile({ className, ...rest }: ViewProps) {
  const classes = mergeClasses("p-3", className);
  if (useGlassSkin()) return <GlassPanel tier="mid" radius={16} {...rest} className={classes} />;
  return <View {...rest} className={`rounded-tile bg-tile ${classes}`} />;
}

export function Divider({ className }: { className?: string }) {
  const ground = useGlassSkin() ? "bg-gline-hair" : "bg-line";
  return <View className={mergeClasses(`h-px self-stretch ${ground}`, className)} />;
}
