/*
 * Shows figures in three ways: one large number, a row of equal columns, and two values over a
 * bar. The texts that belong together are wrapped in one `Spoken`, so a value is heard with its
 * caption and not as a loose number. Values come in as finished strings and are not formatted
 * here. Only the comparison also takes plain numbers, and these decide nothing but the bar.
 */
import { View } from "react-native";
import { anteil, TABULAR, vorlese } from "@/ui/display";
import { GTxt } from "@/ui/glass/glass-text";
import { FitText } from "@/ui/primitives/fit-text";
import { Spoken } from "@/ui/primitives/spoken";
import { useGlas } from "@/ui/theme/theme";

export interface BigNumberProps {
  value: string;
  caption?: string | null;
  accessibilityLabel?: string;
  captionPosition?: "daneben" | "unter";
}

/** The one number a screen is about. */
export function BigNumber({
  value,
  caption,
  accessibilityLabel = vorlese(value, caption),
  captionPosition = "daneben",
}: BigNumberProps) {
  // Beside the number, the caption is aligned to the bottom of a much taller text box, so it gets
  // a margin that lifts it towards the foot of the digits. Below the number that margin would only
  // leave a gap.
  const isBeside = captionPosition === "daneben";
  return (
    <Spoken label={accessibilityLabel} className={isBeside ? "flex-row flex-wrap items-end gap-x-2" : ""}>
      <GTxt variant="vaHero" className="pr-[3px] pl-px tracking-[-2.4px]" numberOfLines={1}>
        {value}
      </GTxt>
      {caption ? (
        <GTxt variant="vaSub" className={isBeside ? "mb-2.5" : ""} numberOfLines={1}>
          {caption}
        </GTxt>
      ) : null}
    </Spoken>
  );
}

export interface StatInlineProps {
  items: readonly { value: string; label: string; accessibilityLabel?: string }[];
  divider?: boolean;
}

/** Figures side by side, in equal columns. */
export function StatInline({ items, divider = true }: StatInlineProps) {
  // `divider` means the line above the whole row; the lines between columns are always there, from
  // the second column on. Items carry no id and two may share a label, so the index is the key,
  // which suits columns that keep their order.
  return (
    <View className={`flex-row ${divider ? "mt-3.5 border-gline-hair border-t pt-3.5" : ""}`}>
      {items.map(({ value, label, accessibilityLabel = vorlese(value, label) }, i) => (
        <Spoken
          key={i}
          label={accessibilityLabel}
          className={`min-w-0 flex-1 ${i ? "border-gline-hair border-l pl-3" : ""} pr-0.5`}
        >
          {/* Larger, the longest of them would shrink beside the others. */}
          <FitText variant="vaValue" maxFontSizeMultiplier={1.5}>
            {value}
          </FitText>
          <GTxt variant="vaMeta">{label}</GTxt>
        </Spoken>
      ))}
    </View>
  );
}

export interface MetricCompareProps {
  title: string;
  /** The two values as written. */
  left: string;
  right: string;
  /** The two values as counted. */
  a: number;
  b: number;
}

/** Two values of one measure over a bar that shows their proportion. */
export function MetricCompare({ title, left, right, a, b }: MetricCompareProps) {
  const { series, track } = useGlas();
  // The share of `a` in the bar, or null when there is none to show. A share of 0.75 gives the
  // parts a flex of 0.75 and 0.25, thus three to one. Null draws two equal halves in the track
  // colour, which sets it apart from a real tie: that has the same halves, but in the colours of
  // the two series.
  const links = anteil(a, b);
  return (
    <Spoken label={`${title}: ${vorlese(left, right)}`} className="gap-1.5">
      <View className="flex-row items-center gap-2">
        <GTxt variant="vaRow" className="min-w-[52px]" style={TABULAR}>
          {left}
        </GTxt>
        <GTxt variant="vaMeta" className="flex-1 text-center">
          {title}
        </GTxt>
        <GTxt variant="vaRow" className="min-w-[52px] text-right" style={TABULAR}>
          {right}
        </GTxt>
      </View>
      <View className="h-[5px] flex-row gap-[3px]">
        <View
          className="rounded-[2px]"
          style={{ flex: links ?? 0.5, backgroundColor: links === null ? track : series.a }}
        />
        <View
          className="rounded-[2px]"
          style={{ flex: 1 - (links ?? 0.5), backgroundColor: links === null ? track : series.b }}
        />
      </View>
    </Spoken>
  );
}
