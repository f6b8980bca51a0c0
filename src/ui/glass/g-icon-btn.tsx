import { Pressable } from "react-native";
import { haptics } from "@/platform/haptics";
import { FitText } from "./fit-text";
import { GlassIcon, type GlassIconName } from "./glass-icon";
import { GlassPanel } from "./glass-panel";

export interface GIconBtnProps {
  icon: GlassIconName;
  caption: string;
  onPress?: () => void;
  disabled?: boolean;
  haptic?: boolean;
}

/** A tile big enough to be hit between two rallies. */
export function GIconBtn({ icon, caption, onPress, disabled = false, haptic = true }: GIconBtnProps) {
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
        className="min-h-16 flex-1 items-center justify-center gap-1.5 px-1 py-2.5"
      >
        <GlassIcon name={icon} />
        <FitText
          min={0.75}
          className="font-manrope-bold text-[10px] uppercase tracking-[0.05em] text-gink/70"
        >
          {caption}
        </FitText>
      </GlassPanel>
    </Pressable>
  );
}
