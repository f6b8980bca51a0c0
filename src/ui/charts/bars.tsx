/*
 * Draws two kinds of bar chart: paired win and loss columns as SVG, and horizontal category bars
 * as plain views. The columns can stand alone in the theme's series colours, or inside a wrapper
 * that passes in success and error colours, adds a legend and gives screen readers a spoken
 * version. Column heights are relative to the highest count in the whole chart, whereas a category
 * bar is measured against the maximum in its own row.
 */
import { View } from "react-native";
import Svg, { G, Rect, Text } from "react-native-svg";
import { useT } from "@/i18n/provider";
import { GTxt } from "@/ui/glass/glass-text";
import { LegendDot } from "@/ui/kit/legend-dot";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas, useSemantik } from "@/ui/theme/theme";
import { glassFonts } from "@/ui/theme/tokens";
import { mitDeckkraft } from "@/ui/theme/translucent";

/**
 * Counted in viewBox units, not pixels: the drawing scales with its container, which keeps the
 * same aspect ratio.
 */
const WIDTH = 320;

/** Wins and losses under one label, mostly a month. */
export interface WinLossCount {
  label: string;
  siege: number;
  niederlagen: number;
}

export interface MonthBarsProps {
  monate: readonly WinLossCount[];
  height?: number;
  /** With colours of their own, losses are drawn as outlines. */
  farben?: { siege: string; niederlagen: string };
}

/** A pair of bars, wins and losses, for every label. */
export function MonatsBalken({ monate, height = 96, farben }: MonthBarsProps) {
  const glas = useGlas();
  const textInk = useTextInk();
  // This return has to stay below the hooks, which must run in the same order on every render.
  if (!monate.length) return null;

  // Starting at 1 avoids dividing by zero when all counts are 0.
  const highest = monate.reduce((max, { siege, niederlagen }) => Math.max(max, siege, niederlagen), 1);
  const platz = WIDTH / monate.length;
  // Each label's slot holds two bars. Twelve labels give slots of 26.7 and bars of about 9.3; up
  // to eight labels reach the cap of 14, and very many labels still leave a width of 1.
  const breite = Math.max(1, Math.min(14, platz / 2 - 4));
  // The lowest 18 units are kept for the label, so at height 96 the bars stand on 78.
  const floor = height - 18;
  const bar = (anzahl: number) => {
    // At height 96 the highest count fills 72 units, leaving 6 free above it. A count of 1 beside
    // 50 would get 1.44 and is raised to 4, while zero stays a faint stub of 2.
    const hoehe = Math.max(anzahl > 0 ? 4 : 2, (anzahl / highest) * (floor - 6));
    return { y: floor - hoehe, width: breite, height: hoehe, rx: 3, opacity: anzahl > 0 ? 1 : 0.25 };
  };
  // An outline sets losses apart from wins by shape as well as by colour.
  const verloren = farben
    ? {
        fill: mitDeckkraft(farben.niederlagen, 0.18),
        stroke: farben.niederlagen,
        strokeWidth: 1.25,
      }
    : { fill: glas.series.b };

  return (
    <View className="w-full max-w-[480px] self-center" style={{ aspectRatio: WIDTH / height }}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${WIDTH} ${height}`}>
        {monate.map(({ label, siege, niederlagen }, i) => {
          // The pair sits 1.5 units to either side of the slot's middle, leaving a gap of 3
          // between the bars.
          const mitte = (i + 0.5) * platz;
          const letzter = i === monate.length - 1;
          return (
            <G key={i}>
              <Rect {...bar(siege)} x={mitte - 1.5 - breite} fill={farben?.siege ?? glas.series.a} />
              <Rect {...bar(niederlagen)} x={mitte + 1.5} {...verloren} />
              <Text
                x={mitte}
                y={height - 3}
                textAnchor="middle"
                fontSize={10}
                fontFamily={letzter ? glassFonts.semibold : glassFonts.regular}
                fill={letzter ? glas.ink : textInk(0.5)}
              >
                {label}
              </Text>
            </G>
          );
        })}
      </Svg>
    </View>
  );
}

/** The monthly record with its legend; a screen reader speaks the counts. */
export function MonatsBilanzBalken({ monate, height = 96 }: Omit<MonthBarsProps, "farben">) {
  const t = useT();
  const { success, error } = useSemantik();
  if (!monate.length) return null;
  // One phrase per label, joined into the accessibility label of the chart, which is announced as
  // a single image.
  const vorlese = monate.map(({ label, siege, niederlagen }) =>
    t("va.analyse.verlauf.monatVorlese", { monat: label, siege, niederlagen }),
  );
  return (
    <View className="gap-2">
      <View accessible accessibilityRole="image" accessibilityLabel={vorlese.join(", ")}>
        <MonatsBalken monate={monate} height={height} farben={{ siege: success, niederlagen: error }} />
      </View>
      <View className="flex-row flex-wrap justify-center gap-x-4 gap-y-1">
        <LegendDot color={success} label={t("va.analyse.verlauf.siege")} />
        <LegendDot color={error} label={t("va.analyse.verlauf.niederlagen")} form="umriss" />
      </View>
    </View>
  );
}

export interface CategoryBar {
  /**
   * Also serves as the React key, so names must be unique within one list.
   */
  name: string;
  sub?: string | null;
  wert: number;
  /**
   * The value at which this row's bar is full; a value above it does not overflow the track.
   */
  max: number;
}

/** One horizontal bar per category. */
export function KategorieBalken({ zeilen }: { zeilen: readonly CategoryBar[] }) {
  const glas = useGlas();
  return (
    <View className="gap-2.5">
      {zeilen.map(({ name, sub, wert, max }) => (
        <View key={name} className="flex-row items-center gap-3" accessible>
          <View className="w-[118px]">
            <GTxt variant="bodyStrong" className="text-[12.5px] text-gink/85" numberOfLines={1}>
              {name}
            </GTxt>
            {sub ? (
              <GTxt variant="caption" className="text-[10px]" numberOfLines={1}>
                {sub}
              </GTxt>
            ) : null}
          </View>
          <View className="h-2 flex-1 overflow-hidden rounded-full bg-gink/10">
            <View
              className="h-full rounded-full"
              style={{ width: `${fillOf(wert, max)}%`, backgroundColor: glas.series.b }}
            />
          </View>
          <GTxt variant="scoreSm" className="min-w-7 text-right">
            {wert}
          </GTxt>
        </View>
      ))}
    </View>
  );
}

// A sliver stays visible even for nothing.
function fillOf(wert: number, max: number): number {
  // 3 of 10 fills 30 percent, 0 of 10 fills 6 and 12 of 10 stops at 100. A maximum of 0 counts as
  // 1, which avoids a division by zero.
  return Math.min(100, Math.max(6, (wert / Math.max(1, max)) * 100));
}
