import { Pressable } from "react-native";
import { haptics } from "@/platform/haptics";
import { FitText } from "@/ui/primitives/fit-text";
import { GlassIcon, type GlassIconName } from "./glass-icon";
import { GlassPanel } from "./glass-panel";

export interface GIconBtnProps {
  icon: GlassIconName;
  caption: string;
  onPress?: () => void;
  disabled?: boolean;
  haptic?: boolean;
  /** To be found in the sun and at arm's length. */
  large?: boolean;
}

/** A tile big enough to be hit between two rallies. */
export function GIconBtn({
  icon,
  caption,
  onPress,
  disabled = false,
  haptic = true,
  large = false,
}: GIconBtnProps) {
  const press = () => {
    if (haptic) haptics.impact("medium");
    onPress?.();
  };

  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={caption}
      disabled={disabled}
      onPress={press}
      className={`min-w-0 flex-1 ${disabled ? "opacity-40" : "active:opacity-80"}`}
    >
      <GlassPanel
        tier="mid"
        radius={16}
        className={`flex-1 items-center justify-center px-1 ${large ? "min-h-12 gap-0.5 py-1" : "min-h-16 gap-1.5 py-2.5"}`}
      >
        <GlassIcon name={icon} size={large ? 26 : undefined} />
        <FitText
          min={0.75}
          // In the largest text a phone offers, no caption would fit its key.
          maxFontSizeMultiplier={1.3}
          className={`font-manrope-bold uppercase tracking-[0.05em] ${large ? "text-[13px] leading-[17px] text-gink" : "text-[10px] text-gink/70"}`}
        >
          {caption}
        </FitText>
      </GlassPanel>
    </Pressable>
  );
}
