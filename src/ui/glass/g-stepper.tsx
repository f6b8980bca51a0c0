import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { Touchable } from "@/ui/primitives/touchable";
import { GlassIcon } from "./glass-icon";
import { GTxt } from "./glass-text";
import { type StepRange, stepValue } from "./step-value";

export interface GStepperProps extends StepRange {
  format?: (value: number) => string;
  /** What is counted, for screen readers. */
  label?: string;
}

export function GStepper({ format = String, label, ...range }: GStepperProps) {
  const t = useT();
  const less = label ? t("common.decrease", { label }) : t("common.decreasePlain");
  const more = label ? t("common.increase", { label }) : t("common.increasePlain");

  return (
    <View className="flex-row items-center gap-2">
      <StepButton icon="minus" label={less} onPress={() => stepValue(range, -1)} />
      <View accessibilityLiveRegion="polite" className="min-w-8">
        <GTxt variant="scoreSm" className="text-center font-manrope-semibold">
          {format(range.value)}
        </GTxt>
      </View>
      <StepButton icon="plus" label={more} onPress={() => stepValue(range, 1)} />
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
    <Touchable
      accessibilityLabel={label}
      slop={8}
      onPress={onPress}
      className="size-8 items-center justify-center rounded-full active:opacity-60"
    >
      <GlassIcon name={icon} size={18} />
    </Touchable>
  );
}
