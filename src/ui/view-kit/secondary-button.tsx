/*
 * A bordered button on a quiet fill, with an optional icon before its label. Colours come from the
 * theme and measures from the kit's constants, while pressing, disabling and the selected state
 * are handed to the shared touchable.
 */
import { GTxt } from "@/ui/glass/glass-text";
import { Icon, type IconName } from "@/ui/kit/icon";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { VA_RADIUS, VA_SEKUNDAER_MIN } from "./constants";

export interface SecondaryButtonProps {
  label: string;
  icon?: IconName;
  onPress?: () => void;
  disabled?: boolean;
  /** For a button that stays switched on. */
  aktiv?: boolean;
  /**
   * Falls back to the visible label, so it is needed only where that says too little when read
   * out.
   */
  accessibilityLabel?: string;
  accessibilityHint?: string;
  /** Without one, the button shares the width of its row. */
  className?: string;
}

/**
 * A given `className` replaces the default classes instead of adding to them, so a caller who
 * passes one must also say how wide the button is. The height is a minimum, which lets a label of
 * two lines make it taller.
 */
export function SecondaryButton({
  label,
  icon,
  onPress,
  disabled = false,
  aktiv,
  accessibilityLabel = label,
  accessibilityHint,
  className = "min-w-0 flex-1",
}: SecondaryButtonProps) {
  const { line, panel, tinte } = useGlas();
  return (
    <Touchable
      className={`flex-row items-center justify-center gap-2 border px-3 py-2 ${className}`}
      style={{
        minHeight: VA_SEKUNDAER_MIN,
        borderRadius: VA_RADIUS.sekundaer,
        borderColor: line.mid,
        backgroundColor: panel.quiet,
      }}
      slop={2}
      disabled={disabled}
      selected={aktiv}
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      onPress={onPress}
    >
      {icon ? <Icon name={icon} size={16} color={tinte(0.85)} /> : null}
      <GTxt variant="vaMeta" className="shrink text-center font-manrope-bold text-gink" numberOfLines={2}>
        {label}
      </GTxt>
    </Touchable>
  );
}
