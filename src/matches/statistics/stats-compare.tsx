/*
 * Puts the figures of two sides next to each other, with a bar under each pair. comparisonRows
 * works out the rows from both sets of counters, and StatBar translates the label of a row, prints
 * its texts and divides the bar by its values. The dense flag is handed down from StatsCompare and
 * changes sizes and layout, but not which rows appear.
 */
import { View } from "react-native";
import type { PlayerStatCounters } from "@/engine/types";
import { pairByFirstNames } from "@/federation/first-names";
import { useI18n, useT } from "@/i18n/provider";
import { SegmentedBar } from "@/ui/kit/segmented-bar";
import { Txt } from "@/ui/kit/text";
import { Spoken } from "@/ui/primitives/spoken";
import { type ComparisonRow, comparisonRows } from "./comparison";
import { useSideColors } from "./use-shot-colors";

export interface StatsCompareProps {
  a: PlayerStatCounters;
  b: PlayerStatCounters;
  nameA: string;
  nameB: string;
  /** The shots were recorded too, not only who won the point. */
  advanced: boolean;
  /** Half as high, for pictures. */
  dense?: boolean;
}

/** Two sides' figures, one bar for each. */
export function StatsCompare({ a, b, nameA, nameB, advanced, dense }: StatsCompareProps) {
  const { lang } = useI18n();
  // Shared by both headings, so that the two names keep the same size in either layout.
  const name = dense ? "shrink text-[13px] leading-[18px]" : "shrink";
  return (
    <View className={dense ? "gap-2.5" : "gap-3"}>
      <View className="flex-row justify-between gap-4">
        <Txt variant="bodyStrong" className={name} numberOfLines={2}>
          {pairByFirstNames(nameA)}
        </Txt>
        <Txt variant="bodyStrong" className={`${name} text-right`} numberOfLines={2}>
          {pairByFirstNames(nameB)}
        </Txt>
      </View>
      {comparisonRows(a, b, advanced, lang).map((row) => (
        <StatBar key={row.label} row={row} nameA={nameA} nameB={nameB} dense={dense} />
      ))}
    </View>
  );
}

/**
 * Both layouts take these same props, which lets StatBar swap one for the other. The texts arrive
 * formatted and translated.
 */
interface FigureRowProps {
  label: string;
  a: string;
  b: string;
}

/**
 * The fragment adds no box of its own, so the label and the line of figures are spaced by whatever
 * container holds them.
 */
function FigureRow({ label, a, b }: FigureRowProps) {
  return (
    <>
      <Txt variant="caption" className="text-center" numberOfLines={2}>
        {label}
      </Txt>
      <View className="flex-row justify-between gap-3">
        <Txt variant="scoreSm" className="shrink" numberOfLines={1}>
          {a}
        </Txt>
        <Txt variant="scoreSm" className="shrink text-right" numberOfLines={1}>
          {b}
        </Txt>
      </View>
    </>
  );
}

function DenseFigureRow({ label, a, b }: FigureRowProps) {
  // Both figures take an equal share of the width beside the label, which keeps the label in the
  // middle even when one text is longer, as with "62 % · 31/50" against "0 %".
  const figure = "min-w-0 flex-1 font-manrope-semibold text-[10.5px] leading-[15px]";
  return (
    <View className="flex-row items-center gap-1">
      <Txt variant="scoreSm" className={figure} numberOfLines={1}>
        {a}
      </Txt>
      <Txt variant="caption" className="text-center text-[11px] leading-[15px]">
        {label}
      </Txt>
      <Txt variant="scoreSm" className={`${figure} text-right`} numberOfLines={1}>
        {b}
      </Txt>
    </View>
  );
}

interface StatBarProps extends Pick<StatsCompareProps, "nameA" | "nameB" | "dense"> {
  row: ComparisonRow;
}

/**
 * The label in a row is a translation key, renamed here so that the translated text can take its
 * name. The spoken sentence uses the full names, while the headings above show the shortened ones.
 */
function StatBar({ row: { label: key, a, b }, nameA, nameB, dense }: StatBarProps) {
  const t = useT();
  const colors = useSideColors();
  const label = t(key);
  const Figures = dense ? DenseFigureRow : FigureRow;
  return (
    <Spoken label={`${label}: ${nameA} ${a.text}, ${nameB} ${b.text}`} className="gap-1">
      <Figures label={label} a={a.text} b={b.text} />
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
