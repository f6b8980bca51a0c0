import { Pressable, type PressableProps } from "react-native";
import { mergeClasses } from "@/ui/theme/merge-classes";
import { keyPress } from "./key-press";

export interface TouchableProps extends Omit<PressableProps, "onPress"> {
  onPress?: () => void;
}

/** What the kit's blocks are pressed with: a button that dims while pressed and pales when disabled. */
export function Touchable({
  className,
  disabled,
  accessibilityRole = "button",
  onPress,
  ...rest
}: TouchableProps) {
  return (
    <Pressable
      {...keyPress(accessibilityRole, disabled ? undefined : onPress)}
      {...rest}
      accessibilityRole={accessibilityRole}
      disabled={disabled}
      onPress={onPress}
      className={mergeClasses(disabled ? "opacity-40" : "active:opacity-70", className)}
    />
  );
}
