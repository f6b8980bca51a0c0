/*
 * Provides the glass surfaces: a plain panel, a pressable one, and an opaque one for captures. The
 * first two take radius, border and fill from `useSurface`, so they look alike for the same tier.
 * The caller's style comes after the surface and can override it.
 */
import { type ReactNode, useState } from "react";
import {
  type GestureResponderEvent,
  Pressable,
  type PressableProps,
  type StyleProp,
  View,
  type ViewProps,
  type ViewStyle,
} from "react-native";
import { useReduceTransparency } from "@/ui/primitives/use-device-wish";
import { useGlas } from "@/ui/theme/theme";
import type { GlassTier } from "@/ui/theme/tokens";

interface SurfaceProps {
  tier?: GlassTier;
  radius?: number;
}

/**
 * `overflow: "hidden"` cuts children off at the rounded corners. When the device asks for less
 * transparency, only the fill changes to `fallback`; the border stays.
 */
function useSurface(tier: GlassTier, radius: number): ViewStyle {
  const glas = useGlas();
  const fill = useReduceTransparency() ? glas.fallback : glas.panel;
  return {
    borderRadius: radius,
    borderWidth: 1,
    borderColor: glas.line[tier],
    overflow: "hidden",
    backgroundColor: fill[tier],
  };
}

export interface GlassPanelProps extends ViewProps, SurfaceProps {}

export function GlassPanel({ tier = "quiet", radius = 26, style, ...rest }: GlassPanelProps) {
  const surface = useSurface(tier, radius);
  return <View {...rest} style={[surface, style]} />;
}

interface PressState {
  pressed: boolean;
  hovered: boolean;
}

export interface GlassPressableProps extends Omit<PressableProps, "style">, SurfaceProps {
  style?: StyleProp<ViewStyle> | ((state: PressState) => StyleProp<ViewStyle>);
}

/**
 * Keeps its own `pressed` state by wrapping the press handlers; the caller's handlers still run,
 * after the state is set. The role precedes `rest`, so a caller can replace it, while the wrapped
 * handlers follow it and cannot be lost.
 */
export function GlassPressable({
  tier = "quiet",
  radius = 26,
  style,
  onPressIn,
  onPressOut,
  ...rest
}: GlassPressableProps) {
  const surface = useSurface(tier, radius);
  const [pressed, setPressed] = useState(false);
  // A style function is resolved here, as the result goes into an array. `hovered` is always false
  // for it.
  const own = typeof style === "function" ? style({ pressed, hovered: false }) : style;

  const pressIn = (event: GestureResponderEvent) => {
    setPressed(true);
    onPressIn?.(event);
  };
  const pressOut = (event: GestureResponderEvent) => {
    setPressed(false);
    onPressOut?.(event);
  };

  // The pressed opacity comes last and so wins over an opacity in the caller's style.
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      onPressIn={pressIn}
      onPressOut={pressOut}
      style={[surface, own, pressed && { opacity: 0.72 }]}
    />
  );
}

export interface ShareSurfaceProps extends SurfaceProps {
  className?: string;
  children?: ReactNode;
}

/** Opaque, for what is captured as a picture and has nothing behind it, or lies over other content. */
export function ShareSurface({ tier = "mid", radius = 26, className, children }: ShareSurfaceProps) {
  // Takes `fallback` directly, whatever the device setting, and draws no border.
  const { fallback } = useGlas();
  return (
    <View
      className={className}
      style={{ backgroundColor: fallback[tier], borderRadius: radius, overflow: "hidden" }}
    >
      {children}
    </View>
  );
}
