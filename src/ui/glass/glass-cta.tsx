/*
 * Draws a wide pill-shaped button in two looks: filled with the accent colour, or, when `quiet`,
 * as a glass panel. A press gives a light haptic impact unless `haptic` is off, then calls
 * `onPress` if there is one.
 */
import { Pressable } from "react-native";
import { haptics } from "@/platform/haptics";
import { PlainText } from "@/ui/primitives/plain-text";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useGlas } from "@/ui/theme/theme";
import { GlassPanel } from "./glass-panel";

export interface GlassCTAProps {
  label: string;
  onPress?: () => void;
  quiet?: boolean;
  disabled?: boolean;
  className?: string;
  haptic?: boolean;
}

/**
 * Goes on the `Pressable` itself when filled and on the panel inside it when quiet. Sharing it
 * keeps both looks the same size; putting it on both layers would double the padding.
 */
const PILL = "min-h-[52px] items-center justify-center px-6 py-3";

/** The one thing a screen wants to be done next. */
export function GlassCTA({
  label,
  onPress,
  quiet = false,
  disabled = false,
  className,
  haptic = true,
}: GlassCTAProps) {
  const { ink, ctaInk } = useGlas();
  const press = () => {
    if (haptic) haptics.impact("light");
    onPress?.();
  };
  const text = (
    <PlainText className="text-center font-manrope-bold text-[15px]" style={{ color: quiet ? ink : ctaInk }}>
      {label}
    </PlainText>
  );
  // Used only while enabled; a disabled button has its own fixed opacity instead.
  const pressed = quiet ? "active:opacity-80" : "active:opacity-90";
  const filled = quiet ? "" : `bg-gcta ${PILL}`;

  return (
    <Pressable
      accessibilityRole="button"
      disabled={disabled}
      onPress={press}
      className={mergeClasses(`rounded-full ${filled} ${disabled ? "opacity-40" : pressed}`, className)}
    >
      {quiet ? (
        <GlassPanel tier="mid" radius={999} className={PILL}>
          {text}
        </GlassPanel>
      ) : (
        text
      )}
    </Pressable>
  );
}
