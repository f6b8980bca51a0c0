import { View } from "react-native";
import { Txt } from "./text";

export interface LegendDotProps {
  color: string;
  label: string;
  form?: "gefuellt" | "umriss";
}

export function LegendDot({ color, label, form = "gefuellt" }: LegendDotProps) {
  const dot = form === "umriss" ? { borderWidth: 1.5, borderColor: color } : { backgroundColor: color };
  return (
    <View className="flex-row items-center gap-1.5">
      <View className="size-2 rounded-full" style={dot} />
      <Txt variant="caption">{label}</Txt>
    </View>
  );
}
