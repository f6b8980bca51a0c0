/*
 * Draws small line icons from path strings in a 24 by 24 box, stroked and never filled. They are
 * hidden from screen readers, so the control around them has to carry the label.
 */
import Svg, { Path } from "react-native-svg";
import { useGlas } from "@/ui/theme/theme";

/**
 * Two half arcs, as a single arc cannot end where it starts. With r = 8.2 it starts at x = 3.8,
 * runs 16.4 to the right and back.
 */
const circle = (r: number) => `M${12 - r} 12a${r} ${r} 0 1 0 ${2 * r} 0a${r} ${r} 0 1 0 ${-2 * r} 0`;

const GLYPHS = {
  winner: circle(8.2) + circle(3.2),
  ace: "M13 2.5L5.5 13.5H11L9.8 21.5L18.5 10H13L14 2.5Z",
  fault: `${circle(8.2)}M6.6 17.4L17.4 6.6`,
  dfault: `${circle(8.2)}M5.4 15.2L15.2 5.4M8.8 18.6L18.6 8.8`,
  forced: "M19.5 4V20M3.5 12H15M10.5 7.5L15 12L10.5 16.5",
  unforced: "M6 6L18 18M18 6L6 18",
  point: "M5 12.5L10 17.5L19 6.5",
  minus: "M5 12H19",
  plus: "M12 5V19M5 12H19",
};

export type GlassIconName = keyof typeof GLYPHS;

export interface GlassIconProps {
  name: GlassIconName;
  size?: number;
  color?: string;
}

export function GlassIcon({ name, size = 22, color }: GlassIconProps) {
  const { ink } = useGlas();
  return (
    <Svg width={size} height={size} viewBox="0 0 24 24" fill="none" aria-hidden>
      <Path
        d={GLYPHS[name]}
        stroke={color ?? ink}
        strokeWidth={1.8}
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </Svg>
  );
}
