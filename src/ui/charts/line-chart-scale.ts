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

const OBEN = 14;
const UNTEN = 18;

export interface ChartFrame {
  breite: number;
  hoehe: number;
  nachkommastellen: number;
  yFloor: number;
  yCeil: number;
  minSpanne: number;
}

export type ChartScale = ReturnType<typeof linienSkala>;

/** Where the values of one or two series lie in a chart of the given size. */
export function linienSkala(
  punkte: readonly ChartPoint[],
  punkteB: readonly ChartPoint[],
  { breite, hoehe, nachkommastellen, yFloor, yCeil, minSpanne }: ChartFrame,
) {
  const werte = [...punkte, ...punkteB].flatMap(({ value }) => (value === null ? [] : [value]));
  const tiefster = werte.length ? werte.reduce((a, b) => Math.min(a, b)) : yFloor;
  const hoechster = werte.length ? werte.reduce((a, b) => Math.max(a, b)) : yCeil;
  const luft = Math.max(minSpanne / 2, (hoechster - tiefster) * 0.25);
  const schritt = 10 ** -nachkommastellen;
  const imRaster = (wert: number, runden: (x: number) => number) =>
    Number((runden(wert / schritt) * schritt).toFixed(nachkommastellen));
  const yMin = Math.max(yFloor, imRaster(tiefster - luft, Math.floor));
  const yMax = Math.min(yCeil, imRaster(hoechster + luft, Math.ceil));
  const spanne = Math.max(schritt, yMax - yMin);

  const einzug = achsenEinzug(nachkommastellen);
  const rechts = breite - einzug.rechts;
  const plotBreite = Math.max(1, rechts - einzug.links);
  const plotHoehe = Math.max(1, hoehe - OBEN - UNTEN);
  const letzter = punkte.length - 1;

  return {
    yMin,
    yMax,
    mittel: werte.length ? werte.reduce((a, b) => a + b) / werte.length : null,
    links: einzug.links,
    rechts,
    oben: OBEN,
    unten: hoehe - UNTEN,
    schrittBreite: letzter > 0 ? plotBreite / letzter : plotBreite,
    x: (i: number) => einzug.links + (letzter > 0 ? i / letzter : 0.5) * plotBreite,
    y: (wert: number) => OBEN + (1 - (wert - yMin) / spanne) * plotHoehe,
  };
}

/** A series cut at its gaps into runs of consecutive points. */
export function laeufe(punkte: readonly ChartPoint[], skala: Pick<ChartScale, "x" | "y">): ValuePoint[][] {
  const alle: ValuePoint[][] = [];
  let lauf: ValuePoint[] = [];
  for (const [index, { value }] of punkte.entries()) {
    if (value === null) {
      lauf = [];
      continue;
    }
    if (!lauf.length) alle.push(lauf);
    lauf.push({ index, x: skala.x(index), y: skala.y(value) });
  }
  return alle;
}

/** Baseline of the end label: above its point, or below where it would leave the chart or hit the mean line. */
export function endLabelHoehe(yPunkt: number, yMittel: number, hoehe: number): number {
  const darueber = yPunkt - 12;
  const stoert = darueber < 11 || Math.abs(darueber - yMittel) <= 9;
  return Math.min(hoehe - 3, Math.max(11, stoert ? yPunkt + 17 : darueber));
}

/**
 * Baseline of the mean's text, which reaches from `von` to `bis`: above the mean line, below it, or at the top of the
 * chart, whichever the lines leave free.
 */
export function mittelTextHoehe(
  yMittel: number,
  von: number,
  bis: number,
  linien: readonly (readonly XY[])[],
): number {
  const frei = (grundlinie: number) =>
    !linien.some((linie) => durchquert(linie, { von, bis, oben: grundlinie - 11, unten: grundlinie + 4 }));
  return [yMittel - 4, yMittel + 12].find(frei) ?? OBEN - 5;
}

interface Kasten {
  von: number;
  bis: number;
  oben: number;
  unten: number;
}

function durchquert(linie: readonly XY[], { von, bis, oben, unten }: Kasten): boolean {
  return linie.some((a, i) => {
    const b = linie[i + 1] ?? a;
    if (b.x < von || a.x > bis) return false;
    const y = (x: number) => (b.x > a.x ? a.y + ((x - a.x) / (b.x - a.x)) * (b.y - a.y) : a.y);
    const enden = [y(Math.max(von, a.x)), y(Math.min(bis, b.x))];
    return Math.min(...enden) < unten && Math.max(...enden) > oben;
  });
}

/** The point nearest to a touch; of two equally near ones the earlier. */
export function naechsterPunkt(punkte: readonly ValuePoint[], x: number): ValuePoint | undefined {
  return punkte.reduce<ValuePoint | undefined>(
    (bester, punkt) => (bester && Math.abs(bester.x - x) <= Math.abs(punkt.x - x) ? bester : punkt),
    undefined,
  );
}
