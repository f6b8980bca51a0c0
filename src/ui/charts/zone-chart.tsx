/*
 * Draws a career as a curve over striped bands, one for each whole rating. `zoneScale` turns dates
 * and ratings into coordinates, and the bands, the curve, both dots and the labels use that one
 * result, so they stay in line with each other. SVG paints in document order, which is why the
 * bands come first and the dots after the curve.
 */
import { View } from "react-native";
import Svg, { Circle, G, Path, Rect, Text } from "react-native-svg";
import { fmtItn } from "@/federation/rating/itn";
import { fmtDayMonth } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import { useAccent, useTextInk } from "@/ui/theme/readable-colours";
import { useGlas } from "@/ui/theme/theme";
import { glassFonts } from "@/ui/theme/tokens";
import { kurve } from "./curve";
import { type CareerCurve, type CareerPoint, zoneScale } from "./zone-scale";

/**
 * Width of the viewBox, not of the screen. `zoneScale` places its content between 34 and 310, so
 * the two have to change together.
 */
const WIDTH = 320;

export interface ZoneChartProps {
  verlauf: CareerCurve;
  height?: number;
  lang?: Language;
}

/** A career's rating over time, across bands of whole ratings, with the best one marked. */
export function ZonenChart({ verlauf, height = 190, lang = "de" }: ZoneChartProps) {
  const glas = useGlas();
  const textInk = useTextInk();
  const accent = useAccent();
  const { punkte, best } = verlauf;
  const [erster, letzter] = [punkte[0], punkte.at(-1)];
  // This has to come before `zoneScale`, whose search for the highest rating throws on an empty
  // list. The checks on both ends also narrow their types for the code below.
  if (!erster || !letzter || punkte.length < 2) return null;

  const { x, y, bands, links, rechts } = zoneScale(verlauf, height);
  // The best value is placed by its own date and need not be one of the curve's points. Its label
  // is held at 260 and at `height - 26`, so that it does not run off the right side or into the
  // dates.
  const bester = { x: x(best.datum), y: y(best.itn) };
  // Within one year its number would say nothing.
  const isOneYear = erster.datum.slice(0, 4) === letzter.datum.slice(0, 4);
  // Relies on dates that begin with a four-digit year: "2020-01-01" is labelled 2020 when the
  // career ends in another year.
  const day = ({ datum }: CareerPoint) => (isOneYear ? fmtDayMonth(datum, lang) : datum.slice(0, 4));
  const font = { fontSize: 10, fontFamily: glassFonts.regular, fill: textInk(0.5) };
  // The box has the proportions of the viewBox, so the drawing fills it without empty margins and
  // its texts grow with it.
  return (
    <View className="w-full max-w-[480px] self-center" style={{ aspectRatio: WIDTH / height }}>
      <Svg width="100%" height="100%" viewBox={`0 0 ${WIDTH} ${height}`}>
        {bands.map(({ wert, oben, unten }, i) => (
          <G key={wert}>
            <Rect
              x={links}
              y={oben}
              width={rechts - links}
              height={unten - oben}
              fill={glas.tinte(i % 2 ? 0.02 : 0.045)}
            />
            <Text {...font} x={4} y={(oben + unten) / 2 + 3.5}>
              {`${wert}${lang === "de" ? "er" : "s"}`}
            </Text>
          </G>
        ))}
        <Path
          d={kurve(punkte.map(({ datum, itn }) => ({ x: x(datum), y: y(itn) })))}
          fill="none"
          stroke={glas.tinte(0.9)}
          strokeWidth={2}
        />
        <Circle cx={bester.x} cy={bester.y} r={4.5} fill={accent} />
        <Text
          x={Math.min(bester.x + 8, 260)}
          y={Math.min(bester.y + 12, height - 26)}
          fontSize={10}
          fontFamily={glassFonts.bold}
          fill={accent}
        >
          {fmtItn(best.itn)}
        </Text>
        <Circle cx={x(letzter.datum)} cy={y(letzter.itn)} r={4} fill={glas.tinte(0.95)} />
        <Text {...font} x={links} y={height - 4}>
          {day(erster)}
        </Text>
        <Text {...font} x={rechts} y={height - 4} textAnchor="end">
          {day(letzter)}
        </Text>
      </Svg>
    </View>
  );
}
