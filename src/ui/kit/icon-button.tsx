/*
 * A round button that shows a single glyph and hands its presses straight to the caller, without a
 * haptic of its own.
 */
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Touchable } from "@/ui/primitives/touchable";
import { Icon, type IconName } from "./icon";

export interface IconButtonProps {
  name: IconName;
  onPress?: () => void;
  color?: string;
  /**
   * The glyph is hidden from screen readers, so without this the button has no name.
   */
  accessibilityLabel?: string;
  /** Such as whose row it is in, where each row has the same button. */
  accessibilityHint?: string;
  disabled?: boolean;
  size?: number;
}

export function IconButton({
  name,
  onPress,
  color,
  accessibilityLabel,
  accessibilityHint,
  disabled = false,
  size,
}: IconButtonProps) {
  // The press shows in the ground alone; active:opacity-100 keeps the glyph at full strength.
  const pressed = useGlassSkin() ? "active:bg-gpanel-mid" : "active:bg-tile";
  return (
    <Touchable
      accessibilityLabel={accessibilityLabel}
      accessibilityHint={accessibilityHint}
      disabled={disabled}
      slop={10}
      onPress={onPress}
      className={`size-9 items-center justify-center rounded-full active:opacity-100 ${pressed}`}
    >
      <Icon name={name} size={size} color={color} />
    </Touchable>
  );
}
