export interface XY {
  x: number;
  y: number;
}

/** An open SVG path straight from point to point. */
export function linePath(punkte: readonly XY[]): string {
  return punkte.map((punkt, i) => `${i ? "L" : "M"}${coordinates(punkt)}`).join("");
}

/**
 * A smooth SVG path through points from left to right: a uniform Catmull-Rom spline, written as Bézier segments. Between
 * two points it never goes back, however unevenly they are spaced.
 */
export function kurve(punkte: readonly XY[]): string {
  if (punkte.length < 3) return linePath(punkte);
  return punkte
    .map((p2, i) => {
      const p1 = punkte[i - 1];
      if (!p1) return `M${coordinates(p2)}`;
      const p0 = punkte[i - 2] ?? p1;
      const p3 = punkte[i + 1] ?? p2;
      const c1 = { x: Math.min(p1.x + (p2.x - p0.x) / 6, p2.x), y: p1.y + (p2.y - p0.y) / 6 };
      const c2 = { x: Math.max(p2.x - (p3.x - p1.x) / 6, p1.x), y: p2.y - (p3.y - p1.y) / 6 };
      return `C${[c1, c2, p2].map(coordinates).join(" ")}`;
    })
    .join("");
}

// One decimal is finer than any screen and keeps long paths short.
function coordinates({ x, y }: XY): string {
  return `${x.toFixed(1)},${y.toFixed(1)}`;
}
