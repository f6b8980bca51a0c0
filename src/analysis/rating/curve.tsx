import { View } from "react-native";
import { kurveGlaetten } from "@/federation/rating/form";
import { useT } from "@/i18n/provider";
import { LineChart, type LineChartProps } from "@/ui/charts/line-chart";
import { MonatsAchse } from "@/ui/charts/month-axis";

export interface CurveProps extends Omit<LineChartProps, "points"> {
  titel: string;
  punkte: readonly { datum: string; wert: number }[];
  /** How the first and the last day are written below the curve. */
  tag: (datum: string) => string;
  /** How a value is spoken. */
  zahl: (wert: number) => string;
}

/** A long career's single matches would be a mere band. */
const POINTS_MAX = 120;

/** A series as every page draws it, so that its mean is the same on each. */
export const drawnPoints = (series: CurveProps["punkte"]) =>
  kurveGlaetten(
    series.map(({ datum, wert }) => ({ date: datum, value: wert })),
    POINTS_MAX,
    3,
  );

/** A value over time, with its first and last day; a screen reader hears where it began and where it ended. */
export function Curve({ titel, punkte, tag, zahl, ...chart }: CurveProps) {
  const t = useT();
  const [first, last] = [punkte[0], punkte.at(-1)];
  if (!first || !last) return null;
  const end = ({ datum, wert }: typeof first) => `${zahl(wert)} (${tag(datum)})`;
  const span = t("karriere.verlaufSpanne", { von: end(first), bis: end(last) });
  return (
    <View>
      <LineChart {...chart} points={drawnPoints(punkte)} accessibilityLabel={`${titel}: ${span}`} />
      <MonatsAchse labels={[tag(first.datum), tag(last.datum)]} decimals={chart.decimals} />
    </View>
  );
}
