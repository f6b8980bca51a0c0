/*
 * Draws the two lines as a low SVG strip and turns touches on it into day indices. The measured
 * width goes into `streifenLinien`, and the resulting ITN points serve both for drawing and for
 * finding the touched day. The pick belongs to the caller and comes back as `gewaehlt`.
 */
import { useState } from "react";
import { View } from "react-native";
import Svg, { Circle, Line, Path } from "react-native-svg";
import { linienzug } from "@/ui/charts/curve";
import { type LineChartProps, useScrub } from "@/ui/charts/line-chart";
import { useGlas } from "@/ui/theme/theme";
import type { HistoryDay } from "./history";
import { streifenLinien } from "./strip-lines";

/**
 * The dashed line below runs from 2 to 42, which leaves 2 free at each edge of this height. Those
 * ends are written out, so adjust them along with it.
 */
const HOEHE = 44;

interface StreifenProps extends Required<Pick<LineChartProps, "onScrub">> {
  tage: readonly HistoryDay[];
  gewaehlt: number | null;
}

/** Two lines on a low strip: the official ITN and, where it is known throughout, what the player played like. */
export function Streifen({ tage, gewaehlt, onScrub }: StreifenProps) {
  const { series, tinte } = useGlas();
  // Zero until the first layout; nothing is drawn before the width is known.
  const [breite, setBreite] = useState(0);
  const { itn, wie } = streifenLinien(tage, breite);
  const wischen = useScrub(itn, onScrub);
  // Without a pick the dots sit on the last day. With no days this is -1, `punkt` is undefined and
  // the drawing is left out.
  const markiert = gewaehlt ?? tage.length - 1;
  const aktiv = gewaehlt !== null;
  const linie = { fill: "none", strokeLinejoin: "round", strokeLinecap: "round" } as const;
  const punkt = itn[markiert];

  return (
    <View
      className="min-w-0 flex-1 touch-pan-y"
      style={{ height: HOEHE }}
      onLayout={({ nativeEvent }) => setBreite(nativeEvent.layout.width)}
      {...wischen}
    >
      {breite > 0 && punkt ? (
        <Svg width={breite} height={HOEHE} style={{ pointerEvents: "none" }}>
          {aktiv ? (
            <Line
              x1={punkt.x}
              x2={punkt.x}
              y1={2}
              y2={42}
              stroke={tinte(0.55)}
              strokeWidth={1}
              strokeDasharray="2 3"
            />
          ) : null}
          <Path d={linienzug(wie)} {...linie} stroke={series.b} strokeWidth={1.6} />
          <Path d={linienzug(itn)} {...linie} stroke={series.a} strokeWidth={2} />
          <Marke punkt={wie[markiert]} radius={aktiv ? 3.6 : 2.8} farbe={series.b} />
          <Marke punkt={punkt} radius={aktiv ? 4.5 : 3.5} farbe={series.a} />
        </Svg>
      ) : null}
    </View>
  );
}

interface MarkeProps {
  punkt?: { x: number; y: number };
  radius: number;
  farbe: string;
}

/**
 * Draws nothing without a point, as when the second line has none at the marked index.
 */
const Marke = ({ punkt, radius, farbe }: MarkeProps) =>
  punkt ? <Circle cx={punkt.x} cy={punkt.y} r={radius} fill={farbe} /> : null;
