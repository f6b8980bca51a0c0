import { Platform, Pressable, type PressableProps, type StyleProp, type ViewStyle } from "react-native";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { keyPress } from "./key-press";

/** How many px beyond its edges a touch still counts. */
export interface Reach {
  top: number;
  bottom: number;
  sides: number;
}

export interface TouchableProps extends Omit<PressableProps, "onPress" | "hitSlop" | "style"> {
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
  /** For a button that stays switched on, or one of several to choose from. */
  selected?: boolean;
  /**
   * How many px beyond its edges a touch still counts. Where neighbours stand edge to edge it is `vertical`, or the
   * next one would be hit instead.
   */
  slop?: number | { vertical: number } | Reach;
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

function reachOf(slop: NonNullable<TouchableProps["slop"]>): Reach {
  if (typeof slop === "number") return { top: slop, bottom: slop, sides: slop };
  return "vertical" in slop ? { top: slop.vertical, bottom: slop.vertical, sides: 0 } : slop;
}

function reach(slop: NonNullable<TouchableProps["slop"]>, style: TouchableProps["style"]): PressableProps {
  if (!slop) return { style };
  const { top, bottom, sides } = reachOf(slop);
  if (!isWeb) return { style, hitSlop: { top, bottom, left: sides, right: sides } };
  // Browsers know no slop: the class draws an invisible rim, this wide.
  const rim = { "--reach": `-${top}px -${sides}px -${bottom}px` } as ViewStyle;
  return { style: [style, rim] };
}
