/*
 * A chip that can be switched, with a check mark in front while it is selected. It holds no state:
 * a press gives a haptic and calls onPress, and the look follows the selected prop. Two helpers
 * choose the classes for ground and label by skin and selection.
 */
import { haptics } from "@/platform/haptics";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { PlainText } from "@/ui/primitives/plain-text";
import { Touchable } from "@/ui/primitives/touchable";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { useGlas } from "@/ui/theme/theme";
import { colors } from "@/ui/theme/tokens";
import { Icon, type IconName } from "./icon";

export interface SelectChipProps {
  label: string;
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  icon?: IconName;
  className?: string;
}

export function SelectChip({ label, selected, onPress, disabled = false, icon, className }: SelectChipProps) {
  const { ink, ctaInk } = useGlas();
  const glass = useGlassSkin();
  const press = () => {
    haptics.selection();
    onPress();
  };
  // Shared by the check mark and the icon. In the classic skin it stays white in both states,
  // while the label changes from muted to white.
  const glyphColor = glass ? (selected ? ctaInk : ink) : colors.white;
  const own = `min-h-9 flex-row items-center gap-1.5 rounded-full px-3.5 py-1.5 ${groundClass(glass, selected)} active:opacity-80`;

  return (
    <Touchable
      selected={selected}
      disabled={disabled}
      slop={4}
      onPress={press}
      className={mergeClasses(own, className)}
    >
      {selected && <Icon name="check" size={14} color={glyphColor} />}
      {icon && <Icon name={icon} size={13} color={glyphColor} />}
      <PlainText className={`shrink text-[13px] ${labelClass(glass, selected)}`}>{label}</PlainText>
    </Touchable>
  );
}

function groundClass(glass: boolean, selected: boolean): string {
  if (!glass) return selected ? "bg-tile-high" : "bg-tile";
  // The border is there in both states, transparent when selected, so it takes the same room.
  return `border ${selected ? "border-transparent bg-gcta" : "border-gline-mid bg-gpanel-mid"}`;
}

function labelClass(glass: boolean, selected: boolean): string {
  if (glass) return `font-manrope-semibold ${selected ? "text-gground" : "text-gink"}`;
  return `font-lexend-semibold ${selected ? "text-white" : "text-muted"}`;
}
