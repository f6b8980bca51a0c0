/*
 * Draws a series of momentum values as a line around a horizontal middle, with the area above it
 * in side A's colour and the area below it in side B's. The outer component measures its width
 * first and then passes it to the drawing, which maps indexes to x and values to y. Set boundaries
 * are indexes into the same series, so they share its x scale.
 */
import { useId, useState } from "react";
import { View } from "react-native";
import Svg, { ClipPath, Defs, G, Line, Path, Rect } from "react-native-svg";
import { useT } from "@/i18n/provider";
import { linePath } from "@/ui/charts/curve";
import { GTxt } from "@/ui/glass/glass-text";
import { useGlas } from "@/ui/theme/theme";
import type { MomentumCurve } from "../../evaluation/types";

const HEIGHT = 112;
const MIDDLE = HEIGHT / 2;
/**
 * The furthest the line moves from the middle. With half the height at 56, a value of 1 lands at y
 * = 6 and -1 at y = 106, which leaves room for the stroke.
 */
const SWING = 50;
/**
 * Space kept free for a set label at the right edge.
 */
const LABEL_WIDTH = 48;

export interface MomentumCurveProps {
  kurve: MomentumCurve;
  nameA: string;
  nameB: string;
}

/** Who had the run of the match when: side A above the middle, side B below it. */
export function MomentumKurve({ kurve, nameA, nameB }: MomentumCurveProps) {
  const t = useT();
  // Zero until the first layout, and nothing is drawn before that, since every x depends on the
  // width.
  const [width, setWidth] = useState(0);
  return (
    <View className="gap-1.5">
      <Edge name={nameA} place={t("va.matchakte.verlauf.oben")} />
      <View
        style={{ height: HEIGHT }}
        onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
        aria-hidden
      >
        {width > 0 ? <Curve kurve={kurve} width={width} /> : null}
      </View>
      <Edge name={nameB} place={t("va.matchakte.verlauf.unten")} />
      <GTxt variant="vaMeta">{t("va.matchakte.verlauf.erklaerung", { n: kurve.fenster })}</GTxt>
    </View>
  );
}

function Edge({ name, place }: { name: string; place: string }) {
  return (
    <View className="flex-row justify-between gap-3">
      <GTxt variant="vaSub" className="shrink" numberOfLines={1}>
        {name}
      </GTxt>
      <GTxt variant="vaMeta">{place}</GTxt>
    </View>
  );
}

/**
 * A boundary has no label for the first set, so boundary i is named set i + 2. Labels sit 4 to the
 * right of their line but are held inside the edge: at width 300, a boundary at x = 290 gets its
 * label at 252 instead of 294.
 */
function Curve({ kurve: { werte, satzGrenzen }, width }: { kurve: MomentumCurve; width: number }) {
  const t = useT();
  const { ink, series, line } = useGlas();
  // Clip paths are referred to by id, so each mounted curve needs ids of its own.
  const clip = useId();
  // A single value goes to the centre, as dividing by length - 1 would give 0 / 0. With five
  // values and width 200, index 2 lies at x = 100.
  const xOf = (index: number) => (werte.length > 1 ? (index / (werte.length - 1)) * width : width / 2);
  // Values are clamped to -1..1 and subtracted, because y grows downwards: 0.5 gives 56 - 25 = 31.
  const curve = linePath(
    werte.map((value, i) => ({ x: xOf(i), y: MIDDLE - Math.max(-1, Math.min(1, value)) * SWING })),
  );
  // Closes the line along the middle, from its last x back to its first. Both fills use this one
  // shape, and the clip rectangles decide which half each colour shows.
  const area = `${curve}L${xOf(werte.length - 1)},${MIDDLE}L${xOf(0)},${MIDDLE}Z`;
  return (
    <>
      <Svg width={width} height={HEIGHT}>
        <Defs>
          <ClipPath id={`${clip}a`}>
            <Rect x={0} y={0} width={width} height={MIDDLE} />
          </ClipPath>
          <ClipPath id={`${clip}b`}>
            <Rect x={0} y={MIDDLE} width={width} height={MIDDLE} />
          </ClipPath>
        </Defs>
        <G opacity={0.28}>
          <Path d={area} fill={series.a} clipPath={`url(#${clip}a)`} />
          <Path d={area} fill={series.b} clipPath={`url(#${clip}b)`} />
        </G>
        <Line x1={0} x2={width} y1={MIDDLE} y2={MIDDLE} stroke={line.hair} />
        {satzGrenzen.map((index) => (
          <Line
            key={index}
            x1={xOf(index)}
            x2={xOf(index)}
            y1={6}
            y2={HEIGHT - 6}
            stroke={line.mid}
            strokeDasharray="3 3"
          />
        ))}
        <Path
          d={curve}
          fill="none"
          stroke={ink}
          strokeWidth={1.5}
          strokeLinejoin="round"
          strokeLinecap="round"
        />
      </Svg>
      {satzGrenzen.map((index, i) => (
        <View
          key={index}
          className="absolute top-0"
          style={{ left: Math.min(xOf(index) + 4, Math.max(0, width - LABEL_WIDTH)) }}
        >
          <GTxt variant="vaMeta">{t("va.matchakte.verlauf.satz", { n: i + 2 })}</GTxt>
        </View>
      ))}
    </>
  );
}
