/*
 * Keeps the badge drawings as small data records and turns them into SVG elements. Three helpers
 * build the records, a table assigns a list of them to each badge key, and the component looks up
 * the list and draws it in order, so later shapes lie on top. Colour and line style come from the
 * surrounding group, which is why the records hold geometry and opacity alone.
 */
import { Circle, G, Path } from "react-native-svg";
import type { BadgeKey } from "./badges";

// Drawn in a square of 24 units.

interface Shape {
  /**
   * Left out, the shape is fully opaque.
   */
  opacity?: number;
  /** A line. */
  d?: string;
  /** A ring, or a dot where it is filled. */
  circle?: readonly [x: number, y: number, radius: number];
  /**
   * Filling also removes the stroke, so a dot ends exactly at its radius. A ring's stroke is 2
   * wide and reaches one unit further: radius 8.5 around 12 ends at 21.5.
   */
  isFilled?: boolean;
}

const line = (d: string, opacity?: number): Shape => ({ d, opacity });
const ring = (x: number, y: number, radius: number, opacity?: number): Shape => ({
  circle: [x, y, radius],
  opacity,
});
const dot = (x: number, y: number, radius: number, opacity?: number): Shape => ({
  ...ring(x, y, radius, opacity),
  isFilled: true,
});

/** Six dots on a circle. */
const circleOfDots = Array.from({ length: 6 }, (_, i) => {
  // Steps of 60 degrees, starting at the right: the first dot is at (19, 12), the fourth at (5,
  // 12). With radius 7 and dots of 1.6 the figure ends at 20.6, inside the square.
  const angle = (i * Math.PI) / 3;
  return dot(12 + 7 * Math.cos(angle), 12 + 7 * Math.sin(angle), 1.6);
});

/**
 * The Record type makes the compiler demand a drawing for each BadgeKey. Keep new shapes centred
 * on (12, 12), because the medal places the pictogram by shifting it 12 scaled units from its own
 * middle.
 */
const SHAPES: Record<BadgeKey, readonly Shape[]> = {
  blitzstart: [line("M4 12H17"), line("M12 6L18 12L12 18")],
  fuehrungGehalten: [line("M4 9H20"), line("M4 16H10L14 13", 0.45)],
  favoritenrolle: [ring(12, 12, 8.5, 0.5), line("M8 12L11 15L16 9")],
  langstrecke: [line("M6 18V13M12 18V9M18 18V5")],
  doppelspezialist: [ring(9, 12, 5.5), ring(15, 12, 5.5)],
  partnerkreis: circleOfDots,
  eingespielt: [line("M5 6C10 6 10 12 12 12"), line("M5 18C10 18 10 12 12 12"), line("M12 12H19")],
  titeltraeger: [line("M8 5H16V10C16 13 8 13 8 10Z"), line("M12 13V17M9 19H15")],
  weitgereist: [ring(12, 12, 8), line("M12 4C8 8 8 16 12 20M12 4C16 8 16 16 12 20M4 12H20", 0.6)],
  lauf: [line("M4 17C9 17 11 8 20 6")],
  bezwinger: [ring(9, 13, 6), ring(17.5, 8, 3, 0.55)],
  riesentoeter: [ring(8, 15, 4), ring(16, 9, 6.5, 0.55), line("M11 12L13 11")],
  ueberraschung: [line("M12 5V14"), dot(12, 18.5, 1.6)],
  serie: [dot(5, 12, 1.7, 0.7), dot(9.5, 12, 1.7, 0.7), dot(14, 12, 1.7, 0.7), dot(18.5, 12, 1.7)],
  comeback: [line("M4 7C9 7 9 17 13 17C17 17 18 10 20 7")],
  weitesFeld: [ring(6, 12, 2), ring(12, 12, 2), ring(18, 12, 2)],
  dauerbrenner: [line("M12 4A8 8 0 1 1 5 8")],
  vielspieler: [line("M5 8H19"), line("M5 12H19", 0.7), line("M5 16H15", 0.45)],
  aufsteiger: [line("M12 19V6"), line("M7 11L12 5L17 11")],
  mannschaft: [line("M4 16H20", 0.5), dot(8, 10, 1.8), dot(12, 10, 1.8), dot(16, 10, 1.8)],
  durchmarsch: [line("M6 6L12 12L6 18"), line("M12 6L18 12L12 18", 0.6)],
  entscheidungen: [line("M5 12H19"), line("M12 12V18", 0.6), dot(12, 8.5, 1.8)],
  tiebreaks: [line("M8 7V17"), ring(15, 12, 4.5)],
};

const UNKNOWN = [dot(12, 12, 2)];

/** The pictogram of a badge, for a drawing. A link from outside may name a badge that does not exist. */
export function Pikto({ art, farbe }: { art: string; farbe: string }) {
  // An own-property check, since a plain lookup of a name such as "toString" would find an
  // inherited function, and mapping over it would fail. The check also justifies the cast.
  const shapes = Object.hasOwn(SHAPES, art) ? SHAPES[art as BadgeKey] : UNKNOWN;
  return (
    <G stroke={farbe} strokeWidth={2} strokeLinecap="round" strokeLinejoin="round" fill="none">
      {shapes.map(({ d, circle, isFilled, opacity }, i) =>
        circle ? (
          <Circle
            key={i}
            cx={circle[0]}
            cy={circle[1]}
            r={circle[2]}
            opacity={opacity}
            {...(isFilled && { fill: farbe, stroke: "none" })}
          />
        ) : (
          <Path key={i} d={d} opacity={opacity} />
        ),
      )}
    </G>
  );
}
