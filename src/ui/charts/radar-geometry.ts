import type { XY } from "./curve";

/** One spoke of a radar chart; both series run from 0 to 100. */
export interface RadarChartAxis {
  label: string;
  a: number;
  b: number;
  /** A second line under the label. */
  wert?: string;
}

export interface RadarLabel extends XY {
  anchor: "start" | "middle" | "end";
}

/** Between the outer ring and the edge, for the labels. */
const MARGIN = 58;
const LABEL_DISTANCE = 16;

/** A radar chart of `count` spokes in a square: the first points up, the others follow clockwise. */
export function radarGeometry(width: number, count: number) {
  const middle = width / 2;
  const radius = Math.max(0, middle - MARGIN);
  const angle = (i: number) => (i / count - 0.25) * 2 * Math.PI;
  const at = (i: number, distance: number): XY => ({
    x: middle + Math.cos(angle(i)) * distance,
    y: middle + Math.sin(angle(i)) * distance,
  });
  return {
    middle,
    radius,
    at,
    /** Where a value from 0 to 100 lies on its spoke. */
    valueAt: (i: number, value: number) => at(i, (radius * Math.min(100, Math.max(0, value))) / 100),
    /** Where a label stands: outside its spoke, as far as the chart's edge allows. */
    labelAt: (i: number, { label, wert = "" }: Pick<RadarChartAxis, "label" | "wert">): RadarLabel => {
      const { x, y } = at(i, radius + LABEL_DISTANCE);
      const side = Math.cos(angle(i));
      const anchor = Math.abs(side) < 0.35 ? "middle" : side > 0 ? "start" : "end";
      const textWidth = labelBreite(label, wert);
      const left = { start: 0, middle: textWidth / 2, end: textWidth }[anchor];
      const free = (from: number, to: number) => Math.max(from, Math.min(to, x));
      return { x: free(left + 2, width - (textWidth - left) - 2), y: y + 3, anchor };
    },
  };
}

/** About how wide the longer of a label's two lines is. */
export const labelBreite = (label: string, value = "") => 4.8 * Math.max(label.length, value.length);

/** Corners as an SVG polygon takes them. */
export const polygonPoints = (corners: readonly XY[]) =>
  corners.map(({ x, y }) => `${x.toFixed(1)},${y.toFixed(1)}`).join(" ");
