import { lowest } from "@/common/lowest";
import { linePath, type XY } from "@/ui/charts/curve";

export const LINE_HEIGHT = 96;
const MARGIN = 8;
/** A year in which the rating hardly moved looks calm. */
const MIN_RANGE = 0.05;

export interface RatingLine {
  line: string;
  /** The surface below the line. */
  area: string;
  /** Where the best rating lies, which is the highest place. */
  best: XY;
}

/** ITN values as a line across that width; null without any. */
export function ratingLine(itns: readonly number[], width: number): RatingLine | null {
  const low = Math.min(...itns);
  const range = Math.max(Math.max(...itns) - low, MIN_RANGE);
  const points = itns.map((itn, i) => ({
    x: itns.length > 1 ? (i / (itns.length - 1)) * width : width / 2,
    y: MARGIN + ((itn - low) / range) * (LINE_HEIGHT - 2 * MARGIN),
  }));
  const [first, last, best] = [points[0], points.at(-1), lowest(points, ({ y }) => y)];
  if (!first || !last || !best) return null;
  const bottom = [last, first].map(({ x }) => ({ x, y: LINE_HEIGHT }));
  return { line: linePath(points), area: `${linePath([...points, ...bottom])}Z`, best };
}
