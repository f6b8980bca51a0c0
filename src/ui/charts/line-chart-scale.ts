import { achsenEinzug } from "./axis";
import type { XY } from "./curve";

/** One position of a series; null leaves a gap. */
export interface ChartPoint {
  value: number | null;
  label?: string;
}

export interface ValuePoint extends XY {
  index: number;
}

const TOP = 14;
const BOTTOM = 18;

export interface ChartFrame {
  breite: number;
  hoehe: number;
  decimals: number;
  yFloor: number;
  yCeil: number;
  minSpanne: number;
}

export type ChartScale = ReturnType<typeof lineScale>;

/** Where the values of one or two series lie in a chart of the given size. */
export function lineScale(
  punkte: readonly ChartPoint[],
  pointsB: readonly ChartPoint[],
  { breite, hoehe, decimals, yFloor, yCeil, minSpanne }: ChartFrame,
) {
  const werte = [...punkte, ...pointsB].flatMap(({ value }) => (value === null ? [] : [value]));
  const lowest = werte.length ? werte.reduce((a, b) => Math.min(a, b)) : yFloor;
  const highest = werte.length ? werte.reduce((a, b) => Math.max(a, b)) : yCeil;
  const headroom = Math.max(minSpanne / 2, (highest - lowest) * 0.25);
  const schritt = 10 ** -decimals;
  const onGrid = (wert: number, runden: (x: number) => number) =>
    Number((runden(wert / schritt) * schritt).toFixed(decimals));
  const yMin = Math.max(yFloor, onGrid(lowest - headroom, Math.floor));
  const yMax = Math.min(yCeil, onGrid(highest + headroom, Math.ceil));
  const spanne = Math.max(schritt, yMax - yMin);

  const inset = achsenEinzug(decimals);
  const rechts = breite - inset.rechts;
  const plotWidth = Math.max(1, rechts - inset.links);
  const plotHeight = Math.max(1, hoehe - TOP - BOTTOM);
  const letzter = punkte.length - 1;

  return {
    yMin,
    yMax,
    mittel: werte.length ? werte.reduce((a, b) => a + b) / werte.length : null,
    links: inset.links,
    rechts,
    oben: TOP,
    unten: hoehe - BOTTOM,
    schrittBreite: letzter > 0 ? plotWidth / letzter : plotWidth,
    x: (i: number) => inset.links + (letzter > 0 ? i / letzter : 0.5) * plotWidth,
    y: (wert: number) => TOP + (1 - (wert - yMin) / spanne) * plotHeight,
  };
}

/** A series cut at its gaps into runs of consecutive points. */
export function laeufe(punkte: readonly ChartPoint[], scale: Pick<ChartScale, "x" | "y">): ValuePoint[][] {
  const alle: ValuePoint[][] = [];
  let lauf: ValuePoint[] = [];
  for (const [index, { value }] of punkte.entries()) {
    if (value === null) {
      lauf = [];
      continue;
    }
    if (!lauf.length) alle.push(lauf);
    lauf.push({ index, x: scale.x(index), y: scale.y(value) });
  }
  return alle;
}

/**
 * Baseline of the end label: above its point, or below where it would leave the chart or hit the mean line. It is also
 * below where the series comes down to its end from `yTop`; if the mean line passes there, it is above all of the series.
 */
export function endLabelY(yPoint: number, yMean: number, hoehe: number, yTop = yPoint): number {
  const above = Math.min(yPoint - 12, yTop - 6);
  const below = yPoint + 17;
  const isInTheWay = above < 11 || Math.abs(above - yMean) <= 9;
  const comesDown = yTop < yPoint - 4;
  const isFreeBelow = below < hoehe && (yMean < yPoint || yMean > below + 3);
  return Math.min(hoehe - 3, Math.max(11, isInTheWay || (comesDown && isFreeBelow) ? below : above));
}

/** The point nearest to a touch; of two equally near ones the earlier. */
export function nearestPoint(punkte: readonly ValuePoint[], x: number): ValuePoint | undefined {
  return punkte.reduce<ValuePoint | undefined>(
    (bester, punkt) => (bester && Math.abs(bester.x - x) <= Math.abs(punkt.x - x) ? bester : punkt),
    undefined,
  );
}
