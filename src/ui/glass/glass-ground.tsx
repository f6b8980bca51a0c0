/*
 * Fills its parent with the ground colour and paints three soft ellipses over it, each with its
 * own gradient. Presses pass through to what lies around it. Colours and strengths come from the
 * theme, looked up by the names in `GLOWS`.
 */
import { useId } from "react";
import { StyleSheet } from "react-native";
import Svg, { Defs, Ellipse, RadialGradient, Rect, Stop } from "react-native-svg";
import { useGlas } from "@/ui/theme/theme";

/**
 * Percentages of the screen, as the 100 by 100 box is stretched to fit. A centre may lie outside:
 * indigo sits at -12 with a radius of 46, so it reaches down to 34. Later entries are painted over
 * earlier ones.
 */
const GLOWS = [
  { name: "indigo", cx: 15, cy: -12, rx: 80, ry: 46 },
  { name: "teal", cx: 95, cy: 25, rx: 58, ry: 34 },
  { name: "rose", cx: 50, cy: 105, rx: 80, ry: 48 },
] as const;

/** The aurora behind a glass screen. */
export function GlassGround() {
  const { ground, aurora, auroraOpacity } = useGlas();
  // Gradients are found by id in the whole document, where other screens are still mounted.
  const id = useId();
  return (
    <Svg
      style={[StyleSheet.absoluteFill, { pointerEvents: "none" }]}
      width="100%"
      height="100%"
      viewBox="0 0 100 100"
      preserveAspectRatio="none"
    >
      <Defs>
        {GLOWS.map(({ name }) => (
          <RadialGradient key={name} id={id + name}>
            <Stop offset="0" stopColor={aurora[name]} stopOpacity={auroraOpacity[name]} />
            <Stop offset="1" stopColor={aurora[name]} stopOpacity={0} />
          </RadialGradient>
        ))}
      </Defs>
      <Rect width="100" height="100" fill={ground} />
      {GLOWS.map(({ name, ...ellipse }) => (
        <Ellipse key={name} {...ellipse} fill={`url(#${id}${name})`} />
      ))}
    </Svg>
  );
}
