import { Platform, Pressable, type PressableProps, type StyleProp, type ViewStyle } from "react-native";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { keyPress } from "./key-press";

export interface TouchableProps extends Omit<PressableProps, "onPress" | "hitSlop" | "style"> {
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** For a button that stays switched on, or one of several to choose from. */
  selected?: boolean;
  /**
   * How many px beyond its edges a touch still counts. Where neighbours stand edge to edge it is `vertical`, or the
   * next one would be hit instead.
   */
  slop?: number | { vertical: number };
}

/** What can be pressed: a button that dims while pressed and pales when disabled. */
export function Touchable({
  className,
  disabled,
  accessibilityRole = "button",
  onPress,
  selected,
  slop = 0,
  style,
  ...rest
}: TouchableProps) {
  const look = `${slop ? "reach" : ""} ${disabled ? "opacity-40" : "active:opacity-70"}`;
  return (
    <Pressable
      {...keyPress(accessibilityRole, disabled ? undefined : onPress)}
      {...switchedOn(accessibilityRole, selected)}
      {...rest}
      {...reach(slop, style)}
      accessibilityRole={accessibilityRole}
      disabled={disabled}
      onPress={onPress}
      className={mergeClasses(look, className)}
    />
  );
}

const isWeb = Platform.OS === "web";

/** Tells screen readers of a control that stays switched on; browsers have another word for it on buttons. */
export const switchedOn = (role: PressableProps["accessibilityRole"], selected: boolean | undefined) =>
  isWeb && role === "button" ? { "aria-pressed": selected } : { "aria-selected": selected };

function reach(slop: NonNullable<TouchableProps["slop"]>, style: TouchableProps["style"]): PressableProps {
  if (!slop) return { style };
  const [y, x] = typeof slop === "number" ? [slop, slop] : [slop.vertical, 0];
  if (!isWeb) return { style, hitSlop: { top: y, bottom: y, left: x, right: x } };
  // Browsers know no slop: the class draws an invisible rim, this wide.
  const rim = { "--reach": `-${y}px -${x}px` } as ViewStyle;
  return { style: [style, rim] };
}
