import { Pressable } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Icon, type IconName } from "./icon";

export interface IconButtonProps {
  name: IconName;
  onPress?: () => void;
  color?: string;
  accessibilityLabel?: string;
  disabled?: boolean;
  size?: number;
}

export function IconButton({
  name,
  onPress,
  color,
  accessibilityLabel,
  disabled = false,
  size,
}: IconButtonProps) {
  const pressed = useGlassSkin() ? "active:bg-gpanel-mid" : "active:bg-tile";
  return (
    <Pressable
      accessibilityRole="button"
      accessibilityLabel={accessibilityLabel}
      disabled={disabled}
      hitSlop={10}
      onPress={onPress}
      className={`reach-10 size-9 items-center justify-center rounded-full ${disabled ? "opacity-40" : pressed}`}
    >
      <Icon name={name} size={size} color={color} />
    </Pressable>
  );
}
