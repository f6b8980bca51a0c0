/*
 * Lays out one player's unforced errors from top to bottom: total, directions, wings and strokes.
 * It keeps no state and has no switches, so everything is derived from the counters on each
 * render, and the details appear together instead of one view at a time.
 */
import { View } from "react-native";
import { dotted } from "@/common/dotted";
import type { PlayerStatCounters } from "@/engine/types";
import { useI18n } from "@/i18n/provider";
import { OHNE_WERT } from "@/ui/display";
import { LegendDot } from "@/ui/kit/legend-dot";
import { Txt } from "@/ui/kit/text";
import { countAndShare } from "./comparison";
import { Distribution } from "./distribution";
import { errorDirections, errorsByStroke, errorWings, shotTotal } from "./shots";
import { useShotColors } from "./use-shot-colors";

export interface UeBreakdownProps {
  name: string;
  stats: PlayerStatCounters;
}

/** All that is known of one player's unforced errors, for a picture: small and without anything to press. */
export function UeBreakdown({ name, stats }: UeBreakdownProps) {
  const { t, lang } = useI18n();
  const colors = useShotColors();
  const total = shotTotal("ue", stats);
  const directions = errorDirections(stats);
  // Errors without a direction are kept out of the bar and get a line of their own below, still
  // measured against the full total. With 8 known and 2 unknown, the bar covers 8 and the line
  // counts 2 of 10.
  const known = directions.filter(({ key }) => key !== "unspecified");
  const unknown = directions.find(({ key }) => key === "unspecified");
  return (
    <View className="gap-1.5">
      <View className="flex-row items-baseline justify-between gap-3">
        <Txt variant="bodyStrong" className="shrink text-[13px]" numberOfLines={1}>
          {name}
        </Txt>
        <Txt variant="scoreSm" className="shrink-0 text-[13px]">
          {[total, "UE"].join(" ")}
        </Txt>
      </View>
      {known.length > 0 ? <Distribution dense shares={known} /> : <Txt variant="caption">{OHNE_WERT}</Txt>}
      {unknown ? (
        <Txt variant="caption" className="text-[11px] leading-[15px]">
          {["+", countAndShare(unknown.count, total, lang), " ", t(unknown.label)].join("")}
        </Txt>
      ) : null}
      <Distribution dense shares={errorWings(stats)} />
      {errorsByStroke(stats).map(({ key, label, count, parts }) => {
        // The count before these details is their sum, since errorsByStroke adds up the parts
        // instead of reading the separate counter per stroke.
        const details = parts.map((part) => `${t(part.label)} ${part.count}`);
        return (
          <LegendDot dense key={key} color={colors[key]} label={dotted(`${t(label)} ${count}`, ...details)} />
        );
      })}
    </View>
  );
}
