/*
 * Draws a series of values with gaps, and a faint second one, as an SVG chart with axis, mean,
 * dots and labels. LineChart measures its width, derives one scale from both series, cuts them
 * into runs and hands these to the drawing parts below. Points keep their index in the given
 * series throughout, so selection and presses mean the same position even after gaps. Text is
 * never measured: its width is estimated from its characters, and the places of the labels depend
 * on that estimate.
 */
import { useId, useState } from "react";
import Svg, { Circle, Defs, G, Line, LinearGradient, Path, Rect, Stop, Text } from "react-native-svg";
import { fmtDezimal, NBSP } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { OHNE_WERT } from "@/ui/display";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { Spoken } from "@/ui/primitives/spoken";
import { useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { colors, fonts, glassFonts } from "@/ui/theme/tokens";
import { kurve, linePath } from "./curve";
import {
  type ChartPoint,
  type ChartScale,
  endLabelY,
  laeufe,
  lineScale,
  nearestPoint,
  type ValuePoint,
} from "./line-chart-scale";
import { type OnScrub, ScrubArea } from "./scrub-area";

/** With more points than this the line is smoothed and its dots are left out. */
const SMOOTH_FROM = 24;
/**
 * One array for all renders, so that the default does not create a new one each time.
 */
const NO_POINTS: readonly ChartPoint[] = [];

export interface LineChartProps {
  points: readonly ChartPoint[];
  /** A second series at the same positions, drawn faintly. */
  pointsB?: readonly ChartPoint[];
  color?: string;
  height?: number;
  unit?: string;
  /**
   * Applies to the written numbers, to the steps that the ends of the axis are rounded to, and to
   * the inset of the plot.
   */
  decimals?: number;
  yFloor?: number;
  yCeil?: number;
  /** The smallest range of values that the chart spreads over its height. */
  minSpanne?: number;
  /**
   * Written at the last point that has a value. It also puts a halo around that point and moves
   * the words of the mean to the left.
   */
  endLabel?: string;
  /** "verband" writes numbers the federation's way, with a decimal comma in every language. */
  notation?: "verband" | "sprache";
  /**
   * Gets the position in `points`, gaps included. Where `onScrub` is given too, there are no tap
   * areas.
   */
  onPressPoint?: (index: number) => void;
  onScrub?: OnScrub;
  /**
   * A position in `points`; one that holds a gap or does not exist marks nothing.
   */
  gewaehlt?: number | null;
  /** Larger values lie higher either way. */
  lowerBetter?: boolean;
  /** What a screen reader says; the first and the last value when there is none. */
  accessibilityLabel?: string;
}

export function LineChart({
  points,
  pointsB = NO_POINTS,
  color,
  height = 140,
  unit = "%",
  decimals = 0,
  yFloor = 0,
  yCeil = 100,
  minSpanne = 8,
  endLabel,
  notation = "verband",
  onPressPoint,
  onScrub,
  gewaehlt,
  accessibilityLabel,
}: LineChartProps) {
  const { t, lang } = useI18n();
  const farben = useChartColors();
  const stroke = color ?? farben.linie;
  // Stays 0 until the first layout, and nothing is drawn before that. The height is fixed by the
  // style, so measuring does not shift what stands below.
  const [width, setWidth] = useState(0);

  const frame = { breite: width, hoehe: height, decimals, yFloor, yCeil, minSpanne };
  // The horizontal positions are spread by the length of `points` alone, so `pointsB` has to count
  // its positions the same way.
  const scale = lineScale(points, pointsB, frame);
  const lines = laeufe(points, scale);
  // The second series has no dots, and a single point makes no line.
  const secondLines = laeufe(pointsB, scale).filter((lauf) => lauf.length > 1);
  // Without the gaps, but with each point's original index; the last entry is the last real value,
  // not the last position.
  const werte = lines.flat();
  const letzter = werte.at(-1);
  // Gaps count too: 24 positions still get straight lines and dots, 25 a curve.
  const glatt = points.length > SMOOTH_FROM;
  // Looks as far back as the end label reaches, and at least one point.
  const labelStart = scale.rechts - 11 * textWidth(endLabel ?? "") - scale.schrittBreite;
  // The smallest y is the highest point. Where no value lies that far right this is Infinity, and
  // the end label then goes by its own point alone.
  const top = Math.min(...werte.flatMap(({ x, y }) => (x > labelStart ? y : [])));

  // The decimal separator follows `notation`, but the space before the percent sign follows the
  // language of the app. Other units are appended as they are, so they have to bring their own
  // space.
  const schreiben = (wert: number) => {
    const zahl = fmtDezimal(wert, decimals, notation === "verband" ? "de" : lang);
    return zahl + (unit === "%" && lang === "de" ? NBSP : "") + unit;
  };
  // Reads the value from the series again, as a drawn point holds only its place.
  const end = (punkt?: ValuePoint) => (punkt ? schreiben(points[punkt.index]?.value ?? 0) : OHNE_WERT);
  const span = t("karriere.verlaufSpanne", { von: end(werte[0]), bis: end(letzter) });

  // Later elements cover earlier ones: the dots hide the lines beneath them, the tap areas lie
  // over the dots, and the end label comes last so that its ground covers what it crosses.
  return (
    <Spoken
      label={accessibilityLabel ?? (werte.length > 1 ? span : end(letzter))}
      className="w-full"
      style={{ height }}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
    >
      {width > 0 && (
        <Svg width={width} height={height}>
          <Grid scale={scale} farben={farben} schreiben={schreiben} />
          <Lines lines={lines} secondLines={secondLines} stroke={stroke} glatt={glatt} scale={scale} />
          <Mean
            scale={scale}
            farben={farben}
            text={`Ø ${schreiben(scale.mittel ?? 0)}`}
            linksbuendig={Boolean(endLabel && letzter)}
            punkte={werte}
          />
          <SelectedPoint
            punkt={werte.find(({ index }) => index === gewaehlt)}
            scale={scale}
            farbe={farben.label}
          />
          {endLabel && letzter ? (
            <Circle cx={letzter.x} cy={letzter.y} r={9.5} fill={stroke} opacity={0.18} />
          ) : null}
          <Points
            punkte={glatt && letzter ? [letzter] : werte}
            letzter={letzter}
            gewaehlt={gewaehlt}
            stroke={stroke}
            grund={farben.grund}
            letzterHohl={Boolean(onPressPoint)}
          />
          {onPressPoint && !onScrub ? (
            <TapAreas punkte={werte} schritt={scale.schrittBreite} onPress={onPressPoint} />
          ) : null}
          {endLabel && letzter ? (
            <GroundedText
              text={endLabel}
              right={Math.min(scale.rechts, letzter.x + 18)}
              y={endLabelY(letzter.y, scale.y(scale.mittel ?? 0), height, top)}
              fontSize={11}
              fontFamily={farben.halbfett}
              fill={stroke}
              ground={farben.grund}
            />
          ) : null}
        </Svg>
      )}
      {onScrub ? <ScrubArea points={werte} onScrub={onScrub} /> : null}
    </Spoken>
  );
}

/**
 * Both branches have to return the same keys, as the type of the colours is inferred from them.
 * The hooks run before the branch, which keeps their order the same in either skin.
 */
function useChartColors() {
  const glas = useGlas();
  const textInk = useTextInk();
  if (useGlassSkin()) {
    return {
      normal: glassFonts.regular,
      halbfett: glassFonts.semibold,
      label: textInk(0.55),
      gitter: glas.line.hair,
      grund: glas.ground,
      linie: glas.series.a,
    };
  }
  return {
    normal: fonts.regular,
    halbfett: fonts.semibold,
    label: colors.faint,
    gitter: colors.line,
    grund: colors.court,
    linie: colors.gold,
  };
}

type ChartColors = ReturnType<typeof useChartColors>;

interface GridProps {
  scale: ChartScale;
  farben: ChartColors;
  schreiben: (wert: number) => string;
}

/**
 * Labels the top and the bottom of the range, and zero where it has room. The top gets a label but
 * no line.
 */
function Grid({ scale, farben, schreiben }: GridProps) {
  const { links, rechts, yMin, yMax, mittel, y } = scale;
  // Size 10 is the upper limit. With 30 to the left of the plot, 24 remain for "100 %", which is
  // about 2.9 wide at size 1, so it shrinks to about 8.3.
  const label = { fontSize: 10, fontFamily: farben.normal, fill: farben.label };
  // A value below zero says something else than one above it.
  const isZeroInside = Math.min(y(yMin) - y(0), y(0) - y(yMax)) > label.fontSize;
  // From -20 to 40 on a plot 108 high, zero lies 36 above the bottom and gets its own label and
  // line. From -5 to 55 it would be only 9 above, less than the text is high, and is left out. A
  // range that starts at zero gives a distance of 0, so zero is not written twice.
  const ground = isZeroInside ? [yMin, 0] : [yMin];
  return (
    <G>
      {[yMax, ...ground].map((wert) => (
        <Text
          key={wert}
          {...label}
          fontSize={Math.min(10, (links - 6) / textWidth(schreiben(wert)))}
          x={links - 6}
          y={y(wert) + 4}
          textAnchor="end"
        >
          {schreiben(wert)}
        </Text>
      ))}
      {ground.map((wert) => (
        <Line
          key={wert}
          x1={links}
          x2={rechts}
          y1={y(wert)}
          y2={y(wert)}
          stroke={farben.gitter}
          strokeWidth={1}
        />
      ))}
      {mittel === null ? null : (
        <Line
          x1={links}
          x2={rechts}
          y1={y(mittel)}
          y2={y(mittel)}
          stroke={farben.label}
          strokeWidth={1}
          strokeDasharray="3 4"
        />
      )}
    </G>
  );
}

interface MeanProps extends Omit<GridProps, "schreiben"> {
  text: string;
  /**
   * Set when an end label takes up the right side.
   */
  linksbuendig: boolean;
  punkte: readonly ValuePoint[];
}

/** The mean in words, at its line: on the side that the series leaves free there, clear of the first and the last dot. */
function Mean({ scale, farben, text, linksbuendig, punkte }: MeanProps) {
  const { links, rechts, mittel, y } = scale;
  // There is no mean without values; the text passed in then says 0 and must not appear.
  if (mittel === null) return null;
  const width = 10 * textWidth(text);
  // Both cases yield the right edge, since the text is anchored at its end. The factor 10 has to
  // match the font size below, or the left-hand text would miss its margin.
  const right = linksbuendig ? links + 8 + width : rechts - 10;
  // The point nearest to the middle of the text decides the side: if it lies above the mean line,
  // the text goes below, otherwise above. That includes the case of no points, when only the
  // second series has values.
  const near = nearestPoint(punkte, right - width / 2);
  return (
    <GroundedText
      text={text}
      right={right}
      y={y(mittel) + (near && near.y < y(mittel) ? 12 : -4)}
      fontSize={10}
      fontFamily={farben.normal}
      fill={farben.label}
      ground={farben.grund}
    />
  );
}

interface GroundedTextProps {
  text: string;
  /** Where the text ends, and its baseline. */
  right: number;
  y: number;
  fontSize: number;
  fontFamily: string;
  fill: string;
  ground: string;
}

/** The ground around a text keeps it readable where lines cross. */
function GroundedText({ text, right, y, fontSize, ground, ...font }: GroundedTextProps) {
  // An estimate, so the ground reaches 3 further on either side. The text itself hangs on `right`
  // and stays in place even if the estimate is off.
  const width = fontSize * textWidth(text);
  return (
    <G>
      <Rect
        x={right - width - 3}
        y={y - fontSize}
        width={width + 6}
        height={fontSize + 3}
        rx={4}
        fill={ground}
        fillOpacity={0.8}
      />
      <Text {...font} x={right} y={y} textAnchor="end" fontSize={fontSize}>
        {text}
      </Text>
    </G>
  );
}

const NARROW = { " ": 0.25, ",": 0.3, ".": 0.3, j: 0.3, t: 0.35, [NBSP]: 0.2 };
/**
 * Shares of the font size; characters that are not listed count as 0.6.
 */
const CHAR_WIDTHS: Record<string, number> = { "%": 0.9, Ø: 0.7, w: 0.8, ...NARROW };

/** About how wide a short text is at size 1. */
function textWidth(text: string): number {
  // "Ø 50 %" with a non-breaking space before the sign adds up to 0.7 + 0.25 + 1.2 + 0.2 + 0.9 =
  // 3.25, so about 32.5 at size 10.
  return [...text].reduce((width, char) => width + (CHAR_WIDTHS[char] ?? 0.6), 0);
}

interface LinesProps {
  lines: readonly ValuePoint[][];
  secondLines: readonly ValuePoint[][];
  stroke: string;
  glatt: boolean;
  scale: ChartScale;
}

/**
 * Each run becomes a path of its own, which keeps the gaps open. The areas come first, so that no
 * area tints a line.
 */
function Lines({ lines, secondLines, stroke, glatt, scale }: LinesProps) {
  // The areas find their gradient by its id, so every chart needs one of its own.
  const verlauf = useId();
  const pfad = glatt ? kurve : linePath;
  // The lower edge of the plot, with one decimal like the paths: 122.0 at a height of 140.
  const floor = scale.y(scale.yMin).toFixed(1);
  const rund = { fill: "none", stroke, strokeLinejoin: "round", strokeLinecap: "round" } as const;
  const paths = lines.flatMap((lauf) => {
    const [erster, letzter] = [lauf[0], lauf.at(-1)];
    // Only narrows the types; a run from `laeufe` holds at least one point.
    if (!erster || !letzter) return [];
    const linie = pfad(lauf);
    // Goes on from the end of the line down to the floor, back to below the first point, and
    // closes. A line from 30,50 to 180,80 gets the corners 180,122 and 30,122.
    return { linie, flaeche: `${linie}L${letzter.x.toFixed(1)},${floor}L${erster.x.toFixed(1)},${floor}Z` };
  });
  return (
    <G>
      <Defs>
        <LinearGradient id={verlauf} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={stroke} stopOpacity={0.22} />
          <Stop offset="1" stopColor={stroke} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {paths.map(({ flaeche }, i) => (
        <Path key={i} d={flaeche} fill={`url(#${verlauf})`} />
      ))}
      {paths.map(({ linie }, i) => (
        <Path key={i} d={linie} {...rund} strokeWidth={2.5} />
      ))}
      {secondLines.map((lauf, i) => (
        <Path key={i} d={pfad(lauf)} {...rund} strokeWidth={1.5} strokeOpacity={0.35} />
      ))}
    </G>
  );
}

/**
 * A dashed line over the full height of the plot. It is also all that marks an earlier point on a
 * smoothed chart, where only the last dot is drawn.
 */
function SelectedPoint({ punkt, scale, farbe }: { punkt?: ValuePoint; scale: ChartScale; farbe: string }) {
  if (!punkt) return null;
  return (
    <Line
      x1={punkt.x}
      x2={punkt.x}
      y1={scale.oben}
      y2={scale.unten}
      stroke={farbe}
      strokeWidth={1}
      strokeDasharray="2 3"
    />
  );
}

interface PointsProps {
  punkte: readonly ValuePoint[];
  letzter?: ValuePoint;
  gewaehlt?: number | null;
  stroke: string;
  grund: string;
  /**
   * Leaves the last dot hollow like the others, which is the case where points can be pressed.
   */
  letzterHohl: boolean;
}

function Points({ punkte, letzter, gewaehlt, stroke, grund, letzterHohl }: PointsProps) {
  return punkte.map(({ index, x, y }) => {
    // The mark outranks the last point: a selected last dot has radius 6 and is hollow. Filling
    // with the ground instead of nothing keeps the line from showing through.
    const isMarked = index === gewaehlt;
    const isLast = index === letzter?.index;
    return (
      <Circle
        key={index}
        cx={x}
        cy={y}
        r={isMarked ? 6 : isLast ? 5 : 3}
        fill={isLast && !isMarked && !letzterHohl ? stroke : grund}
        stroke={stroke}
        strokeWidth={isMarked ? 2.5 : 2}
      />
    );
  });
}

interface TapAreasProps {
  punkte: readonly ValuePoint[];
  schritt: number;
  onPress: (index: number) => void;
}

function TapAreas({ punkte, schritt, onPress }: TapAreasProps) {
  // Half a step keeps neighbours from overlapping: steps of 20 give 10. The limits take over for
  // wide steps, where 33 gives 16, and for narrow ones, where 8 gives 6 and neighbours may
  // overlap.
  const radius = Math.min(16, Math.max(6, schritt / 2));
  return punkte.map(({ index, x, y }) => (
    <Circle key={index} cx={x} cy={y} r={radius} fill="transparent" onPress={() => onPress(index)} />
  ));
}
