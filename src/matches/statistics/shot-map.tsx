/*
 * Sets a player's winners against the unforced errors, first by wing and then by stroke, under a
 * shared legend. shotMap turns the counters into two lists of balances, and Balances draws both in
 * the same way, so colours and layout agree. The caption at the end tells how much of the record
 * the strokes rest on.
 */
import { View } from "react-native";
import type { PlayerStatCounters } from "@/engine/types";
import { zusammen } from "@/i18n/formats";
import { useT } from "@/i18n/provider";
import { LegendDot } from "@/ui/kit/legend-dot";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { Txt } from "@/ui/kit/text";
import { useSemantik } from "@/ui/theme/theme";
import { type ShotBalance, shotMap } from "./shots";

/** Which shots win points and which ones lose them, mostly over many matches. */
export function ShotMap({ stats }: { stats: PlayerStatCounters }) {
  const t = useT();
  const { success, error } = useSemantik();
  // Shots of unknown wing or stroke are already gone from the lists, and coverage accounts for the
  // strokes left out: 3 known out of 6 give 50. Strokes come sorted by winners plus errors, wings
  // in the fixed order of their keys.
  const { wings, strokes, coverage } = shotMap(stats);
  // Counters that hold nothing but unspecified shots end here too. Known wings alone are enough to
  // go on.
  if (wings.length + strokes.length === 0) return <Txt variant="caption">{t("player.shotMapEmpty")}</Txt>;
  return (
    <View className="gap-3">
      <View className="flex-row flex-wrap gap-x-4 gap-y-1">
        <LegendDot color={success} label={t("player.shotW")} />
        <LegendDot color={error} label={t("player.shotE")} form="umriss" />
      </View>
      <Balances title={t("stats.viewWing")} rows={wings} />
      <Balances title={t("stats.viewStroke")} rows={strokes} />
      <Txt variant="caption">{t("player.shotCoverage", { pct: coverage })}</Txt>
    </View>
  );
}

function Balances({ title, rows }: { title: string; rows: readonly ShotBalance[] }) {
  const t = useT();
  const { success, error } = useSemantik();
  // One list can be empty while the other is not, as with winners whose wing was recorded but not
  // the stroke. The title then goes as well.
  if (rows.length === 0) return null;
  return (
    <View className="gap-2.5">
      <Txt variant="label">{title}</Txt>
      {rows.map(({ key, label, winners, errors }) => (
        <View key={key} className="gap-1">
          <View className="flex-row items-baseline gap-2">
            <Txt variant="bodySmall" className="min-w-0 flex-1" numberOfLines={1}>
              {t(label)}
            </Txt>
            <Txt variant="scoreSm" style={{ color: success }}>
              {zusammen(winners, "W")}
            </Txt>
            <Txt variant="scoreSm" style={{ color: error }}>
              {zusammen(errors, "F")}
            </Txt>
          </View>
          <SegmentedBar
            className="h-1.5"
            parts={[
              { value: winners, color: success },
              { value: errors, color: error },
            ]}
          />
        </View>
      ))}
    </View>
  );
}
