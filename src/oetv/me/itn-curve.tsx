/*
 * Draws a list of ITN values as a small line with a dot on the latest one. The view first reports
 * its width through onLayout, which is kept in state; only then are the values turned into points
 * and the SVG rendered.
 */
import { useState } from "react";
import { View } from "react-native";
import Svg, { Circle, Line, Path } from "react-native-svg";
import { linePath, type XY } from "@/ui/charts/curve";
import { SILENT } from "@/ui/primitives/spoken";
import { useGlas } from "@/ui/theme/theme";

const HEIGHT = 78;
const SIDE = 4;
const TOP = 10;
const BOTTOM = 68;
const MIN_WIDTH = 20;

/** Where each value stands, the better ones further up. */
function curveThrough(itns: readonly number[], width: number): XY[] {
  // A lower ITN is the better one, so the minimum is drawn nearest the top.
  const best = Math.min(...itns);
  const worst = Math.max(...itns);
  // Keeps a flat curve in the middle.
  const margin = Math.max(0.02, 0.2 * (worst - best));
  // For 5 and 4 the margin is 0.2 and the range 1.4, which puts them at about y 59.7 and 18.3.
  // Equal values get a range of 0.04 and land on y 39, the hairline; without the margin they would
  // divide zero by zero.
  const range = worst - best + 2 * margin;
  return itns.map((itn, i) => ({
    x: SIDE + (i / (itns.length - 1)) * (width - 2 * SIDE),
    y: BOTTOM - ((worst + margin - itn) / range) * (BOTTOM - TOP),
  }));
}

/** The ITN over time, small and without numbers. */
export function ItnCurve({ itns }: { itns: readonly number[] }) {
  const { series, line } = useGlas();
  const [width, setWidth] = useState(0);
  // A single value has no curve, and its x would divide by zero.
  const points = itns.length > 1 && width >= MIN_WIDTH ? curveThrough(itns, width) : [];
  const last = points.at(-1);
  return (
    <View
      {...SILENT}
      style={{ height: HEIGHT }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {last ? (
        <Svg width={width} height={HEIGHT}>
          <Line x1={0} x2={width} y1={HEIGHT / 2} y2={HEIGHT / 2} stroke={line.hair} />
          <Path
            d={linePath(points)}
            fill="none"
            stroke={series.a}
            strokeWidth={2}
            strokeLinejoin="round"
            strokeLinecap="round"
          />
          <Circle cx={last.x} cy={last.y} r={4} fill={series.a} />
        </Svg>
      ) : null}
    </View>
  );
}
