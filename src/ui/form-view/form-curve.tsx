import { formAlsItnPunkte, spieltWieAusAnzeige } from "@/federation/rating/form";
import { LineChart, type LineChartProps } from "../charts/line-chart";
import type { ChartPoint } from "../charts/line-chart-scale";

export interface FormCurveProps
  extends Pick<LineChartProps, "color" | "onPressPoint" | "onScrub" | "gewaehlt"> {
  /** Display values of the form; null leaves a gap. */
  points: readonly ChartPoint[];
  /** With a rating the curve shows what the player played like, without one the gap to the rating. */
  wertung?: number | null;
  height?: number;
}

/** A player's form over time. */
export function FormKurve({ points, wertung = null, height = 120, ...rest }: FormCurveProps) {
  const hasRating = wertung !== null && Number.isFinite(wertung);
  const convert = (anzeige: number) =>
    hasRating ? spieltWieAusAnzeige(wertung, anzeige) : formAlsItnPunkte(anzeige);
  const scale = hasRating
    ? { decimals: 3, lowerBetter: true, minSpanne: 0.25 }
    : { decimals: 2, yFloor: formAlsItnPunkte(-100), yCeil: formAlsItnPunkte(100) };
  return (
    <LineChart
      {...rest}
      {...scale}
      unit=""
      height={height}
      points={points.map(({ value, label }) => ({ value: value === null ? null : convert(value), label }))}
    />
  );
}
