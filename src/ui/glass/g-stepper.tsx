/*
 * Shows a value between a minus and a plus key, which step it by one on a press and keep stepping
 * while held. Both keys go through `stepValue`, which respects the range and reports through
 * `onChange`; the value itself stays with the caller. `useRepeat` adds the handlers for holding.
 */
import { useEffect, useRef } from "react";
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { LiveRegion } from "@/ui/primitives/live-region";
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
  // Formatted once, so that the text shown and the news given to the live region are the same.
  const value = format(range.value);

  return (
    <View className="flex-row items-center gap-2">
      <StepButton icon="minus" label={less} onPress={() => stepValue(range, -1)} />
      <LiveRegion news={value} className="min-w-8">
        <GTxt variant="scoreSm" className="text-center font-manrope-semibold">
          {value}
        </GTxt>
      </LiveRegion>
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
      {...useRepeat(onPress)}
      className="size-8 items-center justify-center rounded-full active:opacity-60"
    >
      <GlassIcon name={icon} size={18} />
    </Touchable>
  );
}

/**
 * Time between two steps while a key is held, about eleven steps a second.
 */
const REPEAT_MS = 90;

/** Goes on stepping while the key is held: some values lie many steps away. */
function useRepeat(step: () => void) {
  // The interval outlives many renders, and each render brings a new `step` bound to the current
  // value. Calling the first one for good would go from 3 to 4 again and again.
  const latest = useRef(step);
  const timer = useRef<ReturnType<typeof setInterval>>(undefined);
  // Without a dependency list on purpose: it has to run after every render to keep `latest`
  // current.
  useEffect(() => {
    latest.current = step;
  });
  const stop = () => clearInterval(timer.current);
  // A stepper that disappears while its key is held gets no release, and its timer would go on
  // calling `onChange`.
  useEffect(() => () => clearInterval(timer.current), []);
  // Clears first, so a second start cannot leave behind a timer that nothing can stop. At the end
  // of the range the timer keeps running, but `stepValue` then does nothing.
  const start = () => {
    stop();
    timer.current = setInterval(() => latest.current(), REPEAT_MS);
  };
  return { onLongPress: start, onPressOut: stop };
}
