/*
 * Draws the kinds of shots as one segmented bar with a legend below, where each kind has its count
 * and its share of the sum, as 4 of 16 give 25 per cent. Bar and legend look up their colours by
 * the same key, which ties them together.
 */
import { View } from "react-native";
import { useI18n } from "@/i18n/provider";
import { LegendDot } from "@/ui/kit/legend-dot";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { countAndShare } from "./comparison";
import { type ShotShare, sumOf } from "./shots";
import { useShotColors } from "./use-shot-colors";

export interface DistributionProps {
  shares: readonly ShotShare[];
  /** Smaller, for pictures. */
  dense?: boolean;
}

/** How shots are spread over their kinds; nothing without shots. */
export function Distribution({ shares, dense }: DistributionProps) {
  const { t, lang } = useI18n();
  const colors = useShotColors();
  const sum = sumOf(shares);
  // Without shots the bar would have no length and each legend entry would read zero.
  if (sum === 0) return null;
  return (
    <View className={dense ? "gap-1" : "gap-2"}>
      <SegmentedBar
        className="h-1.5"
        parts={shares.map(({ key, count }) => ({ value: count, color: colors[key] }))}
      />
      <View className={`flex-row flex-wrap gap-y-1 ${dense ? "gap-x-3" : "gap-x-4"}`}>
        {shares.map(({ key, label, count }) => (
          <LegendDot
            key={key}
            dense={dense}
            color={colors[key]}
            label={`${t(label)} ${countAndShare(count, sum, lang)}`}
          />
        ))}
      </View>
    </View>
  );
}
