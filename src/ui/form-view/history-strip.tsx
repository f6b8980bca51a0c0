/*
 * Draws the ITN and the playing level as two lines on a low strip and passes touches on to the
 * caller. The measured width goes into stripLines, whose points serve both the drawing and the
 * scrub area, so a touch refers to the same positions that are drawn.
 */
import { useState } from "react";
import { View } from "react-native";
import Svg, { Circle, Line, Path } from "react-native-svg";
import { linePath } from "../charts/curve";
import { type OnScrub, ScrubArea } from "../charts/scrub-area";
import { useGlas } from "../theme/theme";
import type { HistoryDay } from "./history";
import { stripLines } from "./strip-lines";

/**
 * stripLines is not told this height, so its y values have to fit by themselves; the tests expect
 * 5 to 39.
 */
const HEIGHT = 44;

interface StripProps {
  tage: readonly HistoryDay[];
  gewaehlt: number | null;
  onScrub: OnScrub;
}

/** Two lines on a low strip: the official ITN and, where it is known throughout, what the player played like. */
export function Streifen({ tage, gewaehlt, onScrub }: StripProps) {
  const { series, tinte } = useGlas();
  // Stays 0 until the first layout, and until then no SVG is drawn.
  const [width, setWidth] = useState(0);
  const { itn, wie } = stripLines(tage, width);
  // Without a selection the last day is marked. With no days this is -1, punkt is undefined and
  // nothing is drawn.
  const marked = gewaehlt ?? tage.length - 1;
  const aktiv = gewaehlt !== null;
  const linie = { fill: "none", strokeLinejoin: "round", strokeLinecap: "round" } as const;
  const punkt = itn[marked];

  return (
    <View
      className="min-w-0 flex-1"
      style={{ height: HEIGHT }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && punkt ? (
        <Svg width={width} height={HEIGHT}>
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
          <Path d={linePath(wie)} {...linie} stroke={series.b} strokeWidth={1.6} />
          <Path d={linePath(itn)} {...linie} stroke={series.a} strokeWidth={2} />
          <Mark punkt={wie[marked]} radius={aktiv ? 3.6 : 2.8} farbe={series.b} />
          <Mark punkt={punkt} radius={aktiv ? 4.5 : 3.5} farbe={series.a} />
        </Svg>
      ) : null}
      <ScrubArea points={itn} onScrub={onScrub} />
    </View>
  );
}

interface MarkProps {
  punkt?: { x: number; y: number };
  radius: number;
  farbe: string;
}

/**
 * The playing level line can be empty, in which case there is no point to mark.
 */
const Mark = ({ punkt, radius, farbe }: MarkProps) =>
  punkt ? <Circle cx={punkt.x} cy={punkt.y} r={radius} fill={farbe} /> : null;
