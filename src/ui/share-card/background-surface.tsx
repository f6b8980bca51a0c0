/*
 * Draws a background as stretched SVG layers, from the bottom up: the base, one full-size
 * rectangle for each veil, then the outline of the court. A gradient in `verlauf` takes the place
 * of the flat `grund`. The gradients are declared first under ids that the rectangles' fills refer
 * to, so both places must build an id in the same way.
 */
import { useId } from "react";
import { StyleSheet } from "react-native";
import Svg, { Defs, LinearGradient, RadialGradient, Rect, Stop } from "react-native-svg";
import type { ShareBackground } from "./backgrounds";

/**
 * Units of the drawing, not px: the view box is stretched to the parent. A veil's `cx` and `r` are
 * multiplied by the width and its `cy` by the height, so 0.18, 0.08 and 0.55 become 18, 10 and 55.
 */
const WIDTH = 100;
const HEIGHT = 125;

/** Fills its parent with a share card's background and lets touches through. */
export function HintergrundFlaeche({ h }: { h: ShareBackground }) {
  // Several surfaces are mounted at once in the picker, and equal gradient ids could make one take
  // another's colours.
  const id = useId();
  const schleier = h.schleier ?? [];
  const surface = { width: WIDTH, height: HEIGHT };
  return (
    <Svg
      aria-hidden
      style={[StyleSheet.absoluteFill, { pointerEvents: "none" }]}
      width="100%"
      height="100%"
      viewBox={`0 0 ${WIDTH} ${HEIGHT}`}
      preserveAspectRatio="none"
    >
      <Defs>
        {h.verlauf ? (
          <LinearGradient id={`${id}grund`} x1="0" y1="0" x2="1" y2="1">
            {h.verlauf.map(([offset, farbe]) => (
              <Stop key={offset} offset={offset} stopColor={farbe} />
            ))}
          </LinearGradient>
        ) : null}
        {schleier.map(({ cx, cy, r, farbe, alpha }, i) => (
          <RadialGradient
            key={i}
            id={`${id}schleier${i}`}
            gradientUnits="userSpaceOnUse"
            cx={cx * WIDTH}
            cy={cy * HEIGHT}
            r={r * WIDTH}
          >
            <Stop offset={0} stopColor={farbe} stopOpacity={alpha} />
            <Stop offset={0.7} stopColor={farbe} stopOpacity={0} />
          </RadialGradient>
        ))}
      </Defs>
      <Rect {...surface} fill={h.verlauf ? `url(#${id}grund)` : h.grund} />
      {schleier.map((_, i) => (
        <Rect key={i} {...surface} fill={`url(#${id}schleier${i})`} />
      ))}
      {h.platzEck ? (
        <Rect
          x={72}
          y={-4}
          width={40}
          height={26}
          fill="none"
          stroke="rgba(30,47,99,0.28)"
          strokeWidth={0.6}
        />
      ) : null}
    </Svg>
  );
}
