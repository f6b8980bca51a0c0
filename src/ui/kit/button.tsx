/*
 * Draws a pressable button with a label, an optional icon and a busy state. The variant picks a
 * look, either from a fixed table or, inside the glass skin, from one built out of the theme's
 * tokens; the size picks box, slop, text class and icon size. Both end up in the class strings for
 * Touchable and the label, while the look's icon colour also tints the spinner. A press passes
 * through a local handler that gives the haptic before the caller's onPress.
 */
import { ActivityIndicator, View } from "react-native";
import { haptics } from "@/platform/haptics";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { FitText } from "@/ui/primitives/fit-text";
import { PlainText } from "@/ui/primitives/plain-text";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useThema } from "@/ui/theme/theme";
import { colors, type GlassTokens, type SemanticColors } from "@/ui/theme/tokens";
import { Icon, type IconName } from "./icon";

export type ButtonVariant = "primary" | "dark" | "outline" | "danger" | "ghost";

interface Look {
  ground: string;
  label: string;
  /**
   * A colour value and not a class, since Icon and ActivityIndicator take their colour as a prop.
   */
  icon: string;
}

const CLASSIC: Record<ButtonVariant, Look> = {
  primary: { ground: "rounded-full bg-gold", label: "text-gold-on", icon: colors.goldOn },
  dark: { ground: "rounded-full bg-tile", label: "text-white", icon: colors.white },
  outline: { ground: "rounded-full border border-line", label: "text-white", icon: colors.white },
  danger: {
    ground: "rounded-full bg-error-container",
    label: "text-error-oncontainer",
    icon: colors.errorOnContainer,
  },
  ghost: { ground: "", label: "text-gold", icon: colors.gold },
};

/**
 * A function and not a table like CLASSIC, because its icon colours come from tokens that a hook
 * hands out during rendering.
 */
const glassLooks = (glas: GlassTokens, semantik: SemanticColors): Record<ButtonVariant, Look> => ({
  primary: { ground: "rounded-full bg-gcta", label: "text-gground", icon: glas.ctaInk },
  dark: { ground: "rounded-full border border-gline-mid bg-gpanel-mid", label: "text-gink", icon: glas.ink },
  outline: { ground: "rounded-full border border-gline-mid", label: "text-gink", icon: glas.ink },
  danger: {
    ground: "rounded-full bg-error-container",
    label: "text-error-oncontainer",
    icon: semantik.errorOnContainer,
  },
  ghost: { ground: "", label: "text-gink", icon: glas.ink },
});

const SIZES = {
  sm: { box: "min-h-10 px-4 py-2", slop: 2, text: "text-xs", icon: 16 },
  md: { box: "min-h-[52px] px-6 py-3", slop: 0, text: "text-sm", icon: 18 },
};

export interface ButtonProps {
  label: string;
  onPress?: () => void;
  variant?: ButtonVariant;
  size?: keyof typeof SIZES;
  icon?: IconName;
  disabled?: boolean;
  /**
   * Blocks presses just as disabled does, and puts a spinner over the hidden content.
   */
  loading?: boolean;
  className?: string;
  haptic?: boolean;
  /** Gives a long label more lines instead of cutting it. */
  wrap?: boolean;
}

export function Button({
  label,
  onPress,
  variant = "primary",
  size = "md",
  icon,
  disabled = false,
  loading = false,
  className,
  haptic = true,
  wrap = false,
}: ButtonProps) {
  const { glas, semantik } = useThema();
  const glass = useGlassSkin();
  // Both tables are full Records, so a new variant does not compile until each has a look for it.
  // "ghost" gives gold outside glass and ink inside.
  const look = (glass ? glassLooks(glas, semantik) : CLASSIC)[variant];
  const { box, slop, text, icon: iconSize } = SIZES[size];
  // Works without an onPress too: the press then gives the haptic and nothing else.
  const press = () => {
    if (haptic) haptics.impact("light");
    onPress?.();
  };
  const face = glass ? "font-manrope-bold" : "font-lexend-semibold";
  const labelClasses = `shrink uppercase tracking-[0.08em] ${text} ${face} ${look.label}`;
  const own = `items-center justify-center ${look.ground} ${box} active:opacity-80`;

  return (
    <Touchable
      aria-busy={loading}
      disabled={disabled || loading}
      slop={slop}
      onPress={press}
      className={mergeClasses(own, className)}
    >
      {/* Icon and label keep their place, so that the button does not change its width. */}
      <View className={`max-w-full flex-row items-center justify-center gap-2 ${loading ? "opacity-0" : ""}`}>
        {icon && <Icon name={icon} size={iconSize} color={look.icon} />}
        {wrap ? (
          <PlainText className={`text-center ${labelClasses}`}>{label}</PlainText>
        ) : (
          <FitText min={0.85} className={labelClasses}>
            {label}
          </FitText>
        )}
      </View>
      {loading && (
        <View className="absolute inset-0 items-center justify-center">
          <ActivityIndicator color={look.icon} />
        </View>
      )}
    </Touchable>
  );
}
