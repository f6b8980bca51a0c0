/*
 * Draws one or two series as polygons over a web of rings and spokes. The view reports its width,
 * `radarGeometry` turns that and the number of axes into places, and the SVG parts only read
 * those. Later shapes cover earlier ones, so the first series lies over the second and the labels
 * over both.
 */
import { useState } from "react";
import { View } from "react-native";
import Svg, { Circle, G, Line, Polygon, Text } from "react-native-svg";
import { vorlese } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { colors, fonts, glassFonts } from "@/ui/theme/tokens";
import { polygonPoints, type RadarChartAxis, radarGeometry } from "./radar-geometry";

/**
 * Shares of the radius; the last ring is where a value of 100 lies.
 */
const RINGS = [0.25, 0.5, 0.75, 1];

export interface RadarChartProps {
  axes: readonly RadarChartAxis[];
  /**
   * Both colours fall back to those of the current skin.
   */
  colorA?: string;
  colorB?: string;
  /** Whether there is a second series to compare with. */
  showB?: boolean;
}

/** A profile along several axes, as wide as its surroundings and as high as it is wide. */
export function RadarChart({ axes, colorA, colorB, showB = true }: RadarChartProps) {
  // The height follows the width, so the view is flat and empty until the first layout has
  // reported one.
  const [width, setWidth] = useState(0);
  const look = useLook();
  const a = colorA ?? look.a;
  // Also runs at width 0, where the radius is held at 0 instead of turning negative.
  const { middle, radius, at, valueAt, labelAt } = radarGeometry(width, axes.length);
  // Used twice, for the polygon and for its dots, so both meet exactly. Values outside 0 to 100
  // are held at the ends of the spoke.
  const corners = axes.map((axis, i) => valueAt(i, axis.a));
  const label = { fontSize: 10, fill: look.label };
  return (
    <View
      accessible
      accessibilityRole="image"
      accessibilityLabel={vorlese(...axes.map((axis) => `${axis.label} ${axis.wert ?? Math.round(axis.a)}`))}
      className="w-full"
      style={{ height: width }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 ? (
        <Svg width={width} height={width}>
          {RINGS.map((share) => (
            <Polygon
              key={share}
              points={polygonPoints(axes.map((_, i) => at(i, share * radius)))}
              fill="none"
              stroke={look.grid}
              strokeWidth={1}
            />
          ))}
          {axes.map((_, i) => {
            // The spoke ends on the outer ring, whatever the value.
            const end = at(i, radius);
            return (
              <Line
                key={i}
                x1={middle}
                y1={middle}
                x2={end.x}
                y2={end.y}
                stroke={look.grid}
                strokeWidth={1}
              />
            );
          })}
          {showB ? (
            <Polygon
              points={polygonPoints(axes.map((axis, i) => valueAt(i, axis.b)))}
              fill={colorB ?? look.b}
              fillOpacity={0.14}
              stroke={colorB ?? look.b}
              strokeWidth={2}
            />
          ) : null}
          <Polygon points={polygonPoints(corners)} fill={a} fillOpacity={0.22} stroke={a} strokeWidth={2.5} />
          {corners.map(({ x, y }, i) => (
            <Circle key={i} cx={x} cy={y} r={3} fill={a} />
          ))}
          {axes.map((axis, i) => {
            // The whole axis goes in, because the longer of its two lines decides how far the
            // label is pushed in from the edge. The second line then shares the same x, 11 lower.
            const { x, y, anchor } = labelAt(i, axis);
            return (
              <G key={i}>
                <Text {...label} x={x} y={y} textAnchor={anchor} fontFamily={look.regular}>
                  {axis.label}
                </Text>
                {axis.wert ? (
                  <Text {...label} x={x} y={y + 11} textAnchor={anchor} fontFamily={look.semibold}>
                    {axis.wert}
                  </Text>
                ) : null}
              </G>
            );
          })}
        </Svg>
      ) : null}
    </View>
  );
}

/**
 * Both results need the two fonts, the colours `a` and `b`, a label colour and a grid colour. The
 * hooks come before the branch, so their order does not depend on the skin.
 */
function useLook() {
  const { line, series } = useGlas();
  const textInk = useTextInk();
  if (useGlassSkin()) return { ...glassFonts, ...series, label: textInk(0.55), grid: line.hair };
  return { ...fonts, a: colors.gold, b: colors.rival, label: colors.muted, grid: colors.line };
}
