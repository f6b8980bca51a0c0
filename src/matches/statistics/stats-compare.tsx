import { View } from "react-native";
import type { PlayerStatCounters } from "@/engine/types";
import { useI18n, useT } from "@/i18n/provider";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { Txt } from "@/ui/kit/text";
import { Spoken } from "@/ui/view-kit/spoken";
import { type ComparisonRow, comparisonRows } from "./comparison";
import { useSideColors } from "./shot-colors";

export interface StatsCompareProps {
  a: PlayerStatCounters;
  b: PlayerStatCounters;
  nameA: string;
  nameB: string;
  /** The shots were recorded too, not only who won the point. */
  advanced: boolean;
}

/** Two sides' figures, one bar for each. */
export function StatsCompare({ a, b, nameA, nameB, advanced }: StatsCompareProps) {
  const { lang } = useI18n();
  return (
    <View className="gap-3">
      <View className="flex-row justify-between gap-4">
        <Txt variant="bodyStrong" className="shrink" numberOfLines={1}>
          {nameA}
        </Txt>
        <Txt variant="bodyStrong" className="shrink text-right" numberOfLines={1}>
          {nameB}
        </Txt>
      </View>
      {comparisonRows(a, b, advanced, lang).map((row) => (
        <StatBar key={row.label} row={row} nameA={nameA} nameB={nameB} />
      ))}
    </View>
  );
}

function StatBar({ row, nameA, nameB }: { row: ComparisonRow; nameA: string; nameB: string }) {
  const t = useT();
  const colors = useSideColors();
  const { a, b } = row;
  const label = t(row.label);
  return (
    <Spoken label={`${label}: ${nameA} ${a.text}, ${nameB} ${b.text}`} className="gap-1">
      <Txt variant="caption" className="text-center" numberOfLines={2}>
        {label}
      </Txt>
      <View className="flex-row justify-between gap-3">
        <Txt variant="scoreSm" className="shrink" numberOfLines={1}>
          {a.text}
        </Txt>
        <Txt variant="scoreSm" className="shrink text-right" numberOfLines={1}>
          {b.text}
        </Txt>
      </View>
      <SegmentedBar
        className="h-1.5"
        parts={[
          { value: a.value, color: colors.a },
          { value: b.value, color: colors.b },
        ]}
      />
    </Spoken>
  );
}
