/*
 * Explains a colour in a picture with a small dot and a caption beside it.
 */
import { View } from "react-native";
import { Txt } from "./text";

export interface LegendDotProps {
  color: string;
  label: string;
  form?: "gefuellt" | "umriss";
  /** Smaller, for pictures. */
  dense?: boolean;
}

export function LegendDot({ color, label, form = "gefuellt", dense }: LegendDotProps) {
  // "umriss" gives a ring 1.5 wide, "gefuellt" a full dot, both in the same box and colour.
  const dot = form === "umriss" ? { borderWidth: 1.5, borderColor: color } : { backgroundColor: color };
  return (
    <View className="flex-row items-center gap-1.5">
      <View className="size-2 rounded-full" style={dot} />
      <Txt variant="caption" className={dense ? "shrink text-[11px] leading-[15px]" : "shrink"}>
        {label}
      </Txt>
    </View>
  );
}
