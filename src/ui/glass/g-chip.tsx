/*
 * Draws a pill that can be switched on, with an optional icon before its label. It holds no state:
 * a press gives haptic feedback and calls `onPress`, and the look changes only once the caller
 * passes a new `selected`.
 */
import { haptics } from "@/platform/haptics";
import { Icon, type IconName } from "@/ui/kit/icon";
import { PlainText } from "@/ui/primitives/plain-text";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";

export interface GChipProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  icon?: IconName;
}

export function GChip({ label, selected, onPress, disabled = false, icon }: GChipProps) {
  const { ink, ctaInk } = useGlas();
  // Shared by icon and label, and has to change together with `ground`: `ctaInk` belongs on the
  // filled pill, `ink` on the panel.
  const color = selected ? ctaInk : ink;
  const press = () => {
    haptics.selection();
    onPress();
  };
  const ground = selected ? "border-transparent bg-gcta" : "border-gline-mid bg-gpanel-mid";

  return (
    <Touchable
      selected={selected}
      disabled={disabled}
      slop={4}
      onPress={press}
      className={`min-h-9 flex-row items-center gap-1.5 rounded-full border px-3.5 py-1.5 ${ground} active:opacity-80`}
    >
      {icon && <Icon name={icon} size={13} color={color} />}
      <PlainText className="shrink font-manrope-semibold text-[13px]" style={{ color }}>
        {label}
      </PlainText>
    </Touchable>
  );
}
