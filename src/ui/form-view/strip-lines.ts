import type { ValuePoint } from "../charts/line-chart-scale";
import type { HistoryDay } from "./history";

/** Room for half a dot at both ends. */
const MARGIN = 5;
const TOP = 5;
const PLOT_HEIGHT = 34;

/** Where both lines run. The second one has no points when it is not known for every day. */
export function stripLines(
  tage: readonly Pick<HistoryDay, "itn" | "wie">[],
  breite: number,
): Record<"itn" | "wie", ValuePoint[]> {
  const itn = tage.map((tag) => tag.itn);
  const wie = tage.flatMap((tag) => tag.wie ?? []);
  const vollstaendig = wie.length === itn.length ? wie : [];
  const werte = [...itn, ...vollstaendig];
  const lo = Math.min(...werte);
  const spanne = Math.max(...werte) - lo || 1;
  const punkt = (wert: number, index: number): ValuePoint => ({
    index,
    x: MARGIN + (index / Math.max(1, tage.length - 1)) * Math.max(1, breite - 2 * MARGIN),
    y: TOP + (1 - (wert - lo) / spanne) * PLOT_HEIGHT,
  });
  return { itn: itn.map(punkt), wie: vollstaendig.map(punkt) };
}
