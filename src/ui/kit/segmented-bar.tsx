import { View } from "react-native";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { mergeClasses } from "@/ui/theme/merge-classes";

export interface SegmentedBarProps {
  parts: readonly { value: number; color: string }[];
  className?: string;
}

/** Shares of a whole, side by side. */
export function SegmentedBar({ parts, className }: SegmentedBarProps) {
  const ground = useGlassSkin() ? "bg-gtrack" : "bg-tile";
  const sumOf = (some: SegmentedBarProps["parts"]) => some.reduce((total, { value }) => total + value, 0);
  const drawn = sumOf(parts) > 0 ? parts.filter(({ value }) => value > 0) : [];
  // Growth factors that add up to less than 1 would leave a part of the bar empty.
  const whole = sumOf(drawn);
  return (
    <View className={mergeClasses(`h-2 flex-row overflow-hidden rounded-full ${ground}`, className)}>
      {drawn.map(({ value, color }, index) => (
        <View key={index} style={{ flexGrow: value / whole, flexBasis: 0, backgroundColor: color }} />
      ))}
    </View>
  );
}
