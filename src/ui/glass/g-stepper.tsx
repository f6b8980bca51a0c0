import { Pressable, View } from "react-native";
import { useT } from "@/i18n/provider";
import { haptics } from "@/platform/haptics";
import { GlassIcon } from "./glass-icon";
import { GTxt } from "./glass-text";

export interface GStepperProps {
  value: number;
  min: number;
  max: number;
  onChange: (value: number) => void;
  format?: (value: number) => string;
  /** What is counted, for screen readers. */
  label?: string;
}

export function GStepper({ value, min, max, onChange, format = String, label }: GStepperProps) {
  const t = useT();
  const step = (by: -1 | 1) => {
    const next = Math.min(max, Math.max(min, value + by));
    if (next === value) return;
    haptics.selection();
    onChange(next);
  };
  const less = label ? t("common.decrease", { label }) : t("common.decreasePlain");
  const more = label ? t("common.increase", { label }) : t("common.increasePlain");

  return (
    <View className="flex-row items-center gap-2">
      <StepButton icon="minus" label={less} onPress={() => step(-1)} />
      <View accessibilityLiveRegion="polite" className="min-w-8">
        <GTxt variant="scoreSm" className="text-center font-manrope-semibold">
          {format(value)}
        </GTxt>
      </View>
      <StepButton icon="plus" label={more} onPress={() => step(1)} />
    </View>
  );
}

interface StepButtonProps {
  icon: "minus" | "plus";
  label: string;
  onPress: () => void;
}

function StepButton({ icon, label, onPress }: StepButtonProps) {
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={label}
      hitSlop={8}
      onPress={onPress}
      className="reach-8 size-8 items-center justify-center rounded-full active:opacity-60"
    >
      <GlassIcon name={icon} size={18} />
    </Pressable>
  );
}
