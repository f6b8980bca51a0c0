/*
 * Shows a number between a minus and a plus button. It holds no number itself: a press hands the
 * whole range and a direction to `stepValue`, and the text changes once the caller passes a new
 * `value`.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { type StepRange, stepValue } from "@/ui/glass/step-value";
import { IconButton } from "./icon-button";
import { Txt } from "./text";

export interface StepperProps extends StepRange {
  /**
   * Changes the shown text only; steps are still taken from the raw `value`.
   */
  format?: (value: number) => string;
}

export function Stepper({ format = String, ...range }: StepperProps) {
  const t = useT();
  return (
    <View className="flex-row items-center gap-2">
      <IconButton
        name="minus"
        accessibilityLabel={t("common.decreasePlain")}
        onPress={() => stepValue(range, -1)}
      />
      <Txt variant="scoreSm" className="min-w-8 text-center" accessibilityLiveRegion="polite">
        {format(range.value)}
      </Txt>
      <IconButton
        name="plus"
        accessibilityLabel={t("common.increasePlain")}
        onPress={() => stepValue(range, 1)}
      />
    </View>
  );
}
