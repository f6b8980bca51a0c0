import { Pressable, type PressableProps } from "react-native";
import { mergeClasses } from "@/ui/theme/merge-classes";

/** What the kit's blocks are pressed with: a button that dims while pressed and pales when disabled. */
export function Touchable({ className, disabled, ...rest }: PressableProps) {
  return (
    <Pressable
      accessibilityRole="button"
      {...rest}
      disabled={disabled}
      className={mergeClasses(disabled ? "opacity-40" : "active:opacity-70", className)}
    />
  );
}
