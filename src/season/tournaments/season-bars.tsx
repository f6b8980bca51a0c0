/*
 * Draws a line of figures and a bar for each season, in the order given. The busiest season sets
 * the scale for all.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import type { TourSeason } from "@/matches/tour-stats/types";
import { TABULAR } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { useGlas } from "@/ui/theme/theme";

/** How much was won and lost in each season, all bars on one scale. */
export function SeasonBars({ seasons }: { seasons: readonly TourSeason[] }) {
  const t = useT();
  const { tinte } = useGlas();
  // Each bar is filled up to this sum with a transparent part: if the busiest season had 12
  // matches, one with 5 wins and 3 losses gets 4 blank. The 1 keeps the sum above zero when
  // nothing was played.
  const most = Math.max(1, ...seasons.map(({ wins, losses }) => wins + losses));
  return (
    <View className="gap-2.5">
      {seasons.map(({ year, events, wins, losses }) => (
        <View key={year} className="gap-1" accessible>
          <View className="flex-row justify-between gap-3">
            <GTxt variant="vaRow" style={TABULAR}>
              {year}
            </GTxt>
            <GTxt variant="vaSub" style={TABULAR}>
              {t("tourStats.seasonLine", { e: events, w: wins, l: losses })}
            </GTxt>
          </View>
          <SegmentedBar
            parts={[
              { value: wins, color: tinte(0.9) },
              { value: losses, color: tinte(0.35) },
              { value: most - wins - losses, color: "transparent" },
            ]}
          />
        </View>
      ))}
    </View>
  );
}
