/*
 * Draws an on/off switch whose state belongs to the caller. A press gives a haptic tick and
 * reports the opposite of `value`; the knob moves only when the caller passes that value back.
 */
import { View } from "react-native";
import { haptics } from "@/platform/haptics";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Touchable } from "@/ui/primitives/touchable";

export interface ToggleProps {
  value: boolean;
  onChange: (value: boolean) => void;
  disabled?: boolean;
  accessibilityLabel?: string;
}

export function Toggle({ value, onChange, disabled = false, accessibilityLabel }: ToggleProps) {
  const glass = useGlassSkin();
  const press = () => {
    haptics.selection();
    onChange(!value);
  };
  // Track colours, then knob colours, each as a pair of on and off.
  const [on, off] = glass ? ["bg-gcta", "bg-gtrack"] : ["bg-gold", "bg-tile"];
  const [knobOn, knobOff] = glass ? ["bg-gground", "bg-gink/55"] : ["bg-court", "bg-muted"];

  // With a spacing unit of 4, the track leaves 52 − 8 = 44 inside its padding. The knob takes 24
  // of it, so the shift of 20 brings it exactly to the far end.
  return (
    <Touchable
      accessibilityRole="switch"
      accessibilityLabel={accessibilityLabel}
      aria-checked={value}
      disabled={disabled}
      slop={6}
      onPress={press}
      className={`h-8 w-[52px] justify-center rounded-full px-1 ${value ? on : off}`}
    >
      <View
        className={`size-6 rounded-full web:transition-transform ${value ? `translate-x-5 ${knobOn}` : knobOff}`}
      />
    </Touchable>
  );
}
