import { useId, useLayoutEffect, useRef, useState } from "react";
import { PanResponder, View } from "react-native";
import Svg, { Circle, Defs, G, Line, LinearGradient, Path, Stop, Text } from "react-native-svg";
import { fmtDezimal, NBSP } from "@/i18n/formats";
import { useI18n } from "@/i18n/provider";
import { useGlassSkin } from "@/ui/glass/glass-skin";
import { useTextTinte } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { colors, fonts, glassFonts } from "@/ui/theme/tokens";
import { kurve, linienzug } from "./curve";
import {
  type ChartPoint,
  type ChartScale,
  endLabelHoehe,
  laeufe,
  linienSkala,
  mittelTextHoehe,
  naechsterPunkt,
  type ValuePoint,
} from "./line-chart-scale";

/** With more points than this the line is smoothed and its dots are left out. */
const GLATT_AB = 24;
const KEINE: readonly ChartPoint[] = [];

export interface LineChartProps {
  points: readonly ChartPoint[];
  /** A second series at the same positions, drawn faintly. */
  pointsB?: readonly ChartPoint[];
  color?: string;
  height?: number;
  unit?: string;
  decimals?: number;
  yFloor?: number;
  yCeil?: number;
  /** The smallest range of values that the chart spreads over its height. */
  minSpanne?: number;
  endLabel?: string;
  /** "verband" writes numbers the federation's way, with a decimal comma in every language. */
  notation?: "verband" | "sprache";
  onPressPoint?: (index: number) => void;
  onScrub?: (index: number, art: "tipp" | "zieh") => void;
  gewaehlt?: number | null;
  /** Larger values lie higher either way. */
  lowerBetter?: boolean;
}

export function LineChart({
  points,
  pointsB = KEINE,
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
}: LineChartProps) {
  const { lang } = useI18n();
  const farben = useChartFarben();
  const strich = color ?? farben.linie;
  const [breite, setBreite] = useState(0);

  const rahmen = { breite, hoehe: height, nachkommastellen: decimals, yFloor, yCeil, minSpanne };
  const skala = linienSkala(points, pointsB, rahmen);
  const linien = laeufe(points, skala);
  const zweite = laeufe(pointsB, skala).filter((lauf) => lauf.length > 1);
  const werte = linien.flat();
  const letzter = werte.at(-1);
  const glatt = points.length > GLATT_AB;

  const wischen = useScrub(werte, onScrub);
  const schreiben = (wert: number) => {
    const zahl = fmtDezimal(wert, decimals, notation === "verband" ? "de" : lang);
    return zahl + (unit === "%" && lang === "de" ? NBSP : "") + unit;
  };

  return (
    <View
      // A browser leaves sideways moves to the chart and scrolls with the others.
      className={onScrub ? "w-full touch-pan-y" : "w-full"}
      style={{ height }}
      onLayout={({ nativeEvent }) => setBreite(nativeEvent.layout.width)}
      {...wischen}
    >
      {breite > 0 && (
        <Svg width={breite} height={height} style={onScrub && { pointerEvents: "none" }}>
          <Gitter skala={skala} farben={farben} schreiben={schreiben} />
          <Linien linien={linien} zweite={zweite} strich={strich} glatt={glatt} skala={skala} />
          <Mittelwert
            skala={skala}
            farben={farben}
            text={`Ø ${schreiben(skala.mittel ?? 0)}`}
            linksbuendig={Boolean(endLabel && letzter)}
            linien={[...linien, ...zweite]}
          />
          <Auswahl
            punkt={werte.find(({ index }) => index === gewaehlt)}
            skala={skala}
            farbe={farben.schrift}
          />
          {endLabel && letzter ? (
            <Circle cx={letzter.x} cy={letzter.y} r={9.5} fill={strich} opacity={0.18} />
          ) : null}
          <Punkte
            punkte={glatt && letzter ? [letzter] : werte}
            letzter={letzter}
            gewaehlt={gewaehlt}
            strich={strich}
            grund={farben.grund}
            letzterHohl={Boolean(onPressPoint)}
          />
          {onPressPoint && !onScrub ? (
            <Tippflaechen punkte={werte} schritt={skala.schrittBreite} onPress={onPressPoint} />
          ) : null}
          {endLabel && letzter ? (
            <Text
              x={Math.min(skala.rechts, letzter.x + 18)}
              y={endLabelHoehe(letzter.y, skala.y(skala.mittel ?? 0), height)}
              textAnchor="end"
              fontSize={11}
              fontFamily={farben.halbfett}
              fill={strich}
            >
              {endLabel}
            </Text>
          ) : null}
        </Svg>
      )}
    </View>
  );
}

function useChartFarben() {
  const glas = useGlas();
  const textTinte = useTextTinte();
  if (useGlassSkin()) {
    return {
      normal: glassFonts.regular,
      halbfett: glassFonts.semibold,
      schrift: textTinte(0.55),
      gitter: glas.line.hair,
      grund: glas.ground,
      linie: glas.series.a,
    };
  }
  return {
    normal: fonts.regular,
    halbfett: fonts.semibold,
    schrift: colors.faint,
    gitter: colors.line,
    grund: colors.court,
    linie: colors.gold,
  };
}

type ChartFarben = ReturnType<typeof useChartFarben>;

/** Handlers that report the point under a finger. They are built once; the ref holds what is current. */
export function useScrub(punkte: readonly ValuePoint[], onScrub: LineChartProps["onScrub"]) {
  const aktuell = useRef({ punkte, onScrub });
  useLayoutEffect(() => {
    aktuell.current = { punkte, onScrub };
  });
  const [responder] = useState(() => {
    const melden = (x: number, art: "tipp" | "zieh") => {
      const punkt = naechsterPunkt(aktuell.current.punkte, x);
      if (punkt) aktuell.current.onScrub?.(punkt.index, art);
    };
    return PanResponder.create({
      onStartShouldSetPanResponder: () => true,
      onMoveShouldSetPanResponder: (_, { dx, dy }) => Math.abs(dx) > Math.abs(dy),
      onPanResponderTerminationRequest: () => false,
      onPanResponderGrant: ({ nativeEvent }) => melden(nativeEvent.locationX, "tipp"),
      onPanResponderMove: ({ nativeEvent }) => melden(nativeEvent.locationX, "zieh"),
    });
  });
  return onScrub ? responder.panHandlers : undefined;
}

interface GitterProps {
  skala: ChartScale;
  farben: ChartFarben;
  schreiben: (wert: number) => string;
}

function Gitter({ skala, farben, schreiben }: GitterProps) {
  const { links, rechts, yMin, yMax, mittel, y } = skala;
  const schrift = { fontSize: 10, fontFamily: farben.normal, fill: farben.schrift };
  return (
    <G>
      {[yMax, yMin].map((wert, i) => (
        <Text
          key={i}
          {...schrift}
          fontSize={Math.min(10, (links - 6) / textBreite(schreiben(wert)))}
          x={links - 6}
          y={y(wert) + 4}
          textAnchor="end"
        >
          {schreiben(wert)}
        </Text>
      ))}
      <Line x1={links} x2={rechts} y1={y(yMin)} y2={y(yMin)} stroke={farben.gitter} strokeWidth={1} />
      {mittel === null ? null : (
        <Line
          x1={links}
          x2={rechts}
          y1={y(mittel)}
          y2={y(mittel)}
          stroke={farben.schrift}
          strokeWidth={1}
          strokeDasharray="3 4"
        />
      )}
    </G>
  );
}

interface MittelwertProps extends Omit<GitterProps, "schreiben"> {
  text: string;
  linksbuendig: boolean;
  linien: readonly ValuePoint[][];
}

/** The mean in words. */
function Mittelwert({ skala, farben, text, linksbuendig, linien }: MittelwertProps) {
  const { links, rechts, mittel, y } = skala;
  if (mittel === null) return null;
  const breite = 10 * textBreite(text);
  // On the right it keeps clear of the last point's dot.
  const von = linksbuendig ? links + 2 : rechts - 8 - breite;
  return (
    <Text
      x={linksbuendig ? von : von + breite}
      y={mittelTextHoehe(y(mittel), von, von + breite, linien)}
      textAnchor={linksbuendig ? "start" : "end"}
      fontSize={10}
      fontFamily={farben.normal}
      fill={farben.schrift}
    >
      {text}
    </Text>
  );
}

const ZEICHENBREITE: Record<string, number> = { "%": 0.9, Ø: 0.7, ",": 0.3, ".": 0.3, [NBSP]: 0.2 };

/** About how wide a number is at size 1. */
function textBreite(text: string): number {
  return [...text].reduce((breite, zeichen) => breite + (ZEICHENBREITE[zeichen] ?? 0.6), 0);
}

interface LinienProps {
  linien: readonly ValuePoint[][];
  zweite: readonly ValuePoint[][];
  strich: string;
  glatt: boolean;
  skala: ChartScale;
}

function Linien({ linien, zweite, strich, glatt, skala }: LinienProps) {
  const verlauf = useId();
  const pfad = glatt ? kurve : linienzug;
  const boden = skala.y(skala.yMin).toFixed(1);
  const rund = { fill: "none", stroke: strich, strokeLinejoin: "round", strokeLinecap: "round" } as const;
  const pfade = linien.flatMap((lauf) => {
    const [erster, letzter] = [lauf[0], lauf.at(-1)];
    if (!erster || !letzter) return [];
    const linie = pfad(lauf);
    return { linie, flaeche: `${linie}L${letzter.x.toFixed(1)},${boden}L${erster.x.toFixed(1)},${boden}Z` };
  });
  return (
    <G>
      <Defs>
        <LinearGradient id={verlauf} x1="0" y1="0" x2="0" y2="1">
          <Stop offset="0" stopColor={strich} stopOpacity={0.22} />
          <Stop offset="1" stopColor={strich} stopOpacity={0} />
        </LinearGradient>
      </Defs>
      {pfade.map(({ flaeche }, i) => (
        <Path key={i} d={flaeche} fill={`url(#${verlauf})`} />
      ))}
      {pfade.map(({ linie }, i) => (
        <Path key={i} d={linie} {...rund} strokeWidth={2.5} />
      ))}
      {zweite.map((lauf, i) => (
        <Path key={i} d={pfad(lauf)} {...rund} strokeWidth={1.5} strokeOpacity={0.35} />
      ))}
    </G>
  );
}

function Auswahl({ punkt, skala, farbe }: { punkt?: ValuePoint; skala: ChartScale; farbe: string }) {
  if (!punkt) return null;
  return (
    <Line
      x1={punkt.x}
      x2={punkt.x}
      y1={skala.oben}
      y2={skala.unten}
      stroke={farbe}
      strokeWidth={1}
      strokeDasharray="2 3"
    />
  );
}

interface PunkteProps {
  punkte: readonly ValuePoint[];
  letzter?: ValuePoint;
  gewaehlt?: number | null;
  strich: string;
  grund: string;
  letzterHohl: boolean;
}

function Punkte({ punkte, letzter, gewaehlt, strich, grund, letzterHohl }: PunkteProps) {
  return punkte.map(({ index, x, y }) => {
    const markiert = index === gewaehlt;
    const amEnde = index === letzter?.index;
    return (
      <Circle
        key={index}
        cx={x}
        cy={y}
        r={markiert ? 6 : amEnde ? 5 : 3}
        fill={amEnde && !markiert && !letzterHohl ? strich : grund}
        stroke={strich}
        strokeWidth={markiert ? 2.5 : 2}
      />
    );
  });
}

interface TippflaechenProps {
  punkte: readonly ValuePoint[];
  schritt: number;
  onPress: (index: number) => void;
}

function Tippflaechen({ punkte, schritt, onPress }: TippflaechenProps) {
  const radius = Math.min(16, Math.max(6, schritt / 2));
  return punkte.map(({ index, x, y }) => (
    <Circle key={index} cx={x} cy={y} r={radius} fill="transparent" onPress={() => onPress(index)} />
  ));
}
