import type { PlayerSlot } from "@/engine/types";
import type { GamesCurve, MomentumCurve, TimelineEntry } from "./types";

/** How many points the momentum looks back. */
export const MOMENTUM_FENSTER = 12;

type PlayedPoint = Pick<TimelineEntry, "winner" | "setNo">;

const step = (winner: PlayerSlot) => (winner === "P1" ? 1 : -1);

/** Who has won more of the last points, for points in the order in which they were played. */
export function momentumAusPunkten(
  points: readonly PlayedPoint[],
  fenster = MOMENTUM_FENSTER,
): MomentumCurve {
  const size = Number.isFinite(fenster) && fenster >= 1 ? Math.floor(fenster) : MOMENTUM_FENSTER;
  let sum = 0;
  const werte = points.map(({ winner }, i) => {
    const left = points[i - size];
    sum += step(winner) - (left ? step(left.winner) : 0);
    return sum / size;
  });
  const satzGrenzen = points.flatMap(({ setNo }, i) => (i > 0 && setNo !== points[i - 1]?.setNo ? [i] : []));
  return { werte, satzGrenzen, fenster: size };
}

/** The same for a timeline, which begins with the last point. */
export const momentumAusVerlauf = (timeline: readonly TimelineEntry[], fenster?: number): MomentumCurve =>
  momentumAusPunkten(
    [...timeline].sort((a, b) => a.seq - b.seq),
    fenster,
  );

export const momentumAusWerten = (values: number[]): GamesCurve => ({
  values,
  maxAbs: values.reduce((max, value) => Math.max(max, Math.abs(value)), 1),
});
