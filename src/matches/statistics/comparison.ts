/*
 * Turns the counters of both sides into rows of a label and two figures. Each row applies one
 * function to side a and to side b, so both are worked out alike, and small helpers decide whether
 * a bar stands for a count or for a percentage. Other statistics views use pct and countAndShare
 * too, so a change to the rounding shows there as well.
 */
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import { fmtProzent } from "@/i18n/formats";
import type { Language } from "@/i18n/language";
import type { TextKey } from "@/i18n/translate";

/** A part of a whole in whole per cent; of nothing it is none. */
export const pct = (part: number, whole: number): number =>
  whole > 0 ? Math.round((part / whole) * 100) : 0;

/** 4 · 25 % */
export const countAndShare = (count: number, whole: number, lang: Language): string =>
  `${count} · ${fmtProzent(pct(count, whole), lang)}`;

/** What one side has to show: how far its bar reaches, and what stands above it. */
export interface SideFigure {
  /**
   * A count or a whole percentage, depending on the row, so it compares only with the other side's
   * value in the same row.
   */
  value: number;
  text: string;
}

export interface ComparisonRow {
  label: TextKey;
  a: SideFigure;
  b: SideFigure;
}

/** The figures of a match side by side. The shots themselves are counted only with `advanced` statistics. */
export function comparisonRows(
  a: PlayerStatCounters,
  b: PlayerStatCounters,
  advanced: boolean,
  lang: Language,
): ComparisonRow[] {
  // The whole for the share of points: 30 against 20 make 50, which gives 60 per cent and "30/50".
  const points = a.pointsWon + b.pointsWon;
  const percent = (part: number, whole: number) => fmtProzent(pct(part, whole), lang);
  const ofWhole = (part: number, whole: number) => `${percent(part, whole)} · ${part}/${whole}`;

  // The bar follows the count: 3 of 4 has the value 3 here, but 75 in `quota`.
  const amount = (part: number, whole: number) => ({ value: part, text: ofWhole(part, whole) });
  // The bar follows the percentage, so 10 of 20 and 5 of 10 reach equally far.
  const quota = (part: number, whole: number) => ({ value: pct(part, whole), text: ofWhole(part, whole) });
  const count = (value: number) => ({ value, text: String(value) });
  const row = (label: TextKey, figure: (side: PlayerStatCounters) => SideFigure): ComparisonRow => ({
    label,
    a: figure(a),
    b: figure(b),
  });

  // Second serves are the service points without a first serve in: 60 points with 40 first serves
  // in leave 20. Math.max keeps a negative whole out of the text should the counters disagree.
  const always = [
    row("matchDetail.pointsShare", (side) => amount(side.pointsWon, points)),
    row("matchDetail.firstServe", ({ firstServeIn, firstServeTotal }) => ({
      value: pct(firstServeIn, firstServeTotal),
      text: percent(firstServeIn, firstServeTotal),
    })),
    row("matchDetail.serveWon1", (side) => quota(side.firstServeWon, side.firstServeIn)),
    row("matchDetail.serveWon2", (side) =>
      quota(side.secondServeWon, Math.max(0, side.servicePointsTotal - side.firstServeIn)),
    ),
    row("matchDetail.returnPoints", (side) => amount(side.returnPointsWon, side.returnPointsTotal)),
    row("matchDetail.breakPointsConverted", (side) => amount(side.breakPointsWon, side.breakPoints)),
    row("result.aces", (side) => count(side.aces)),
    row("result.doubleFaults", (side) => count(side.doubleFaults)),
  ];
  if (!advanced) return always;
  return [
    ...always,
    row("result.winners", (side) => count(totalWinners(side))),
    row("result.unforcedErrors", (side) => count(totalUnforced(side))),
    row("matchDetail.forcedErrors", (side) => count(side.forcedErrors)),
    row("matchDetail.forcedInduced", (side) => count(side.forcedErrorsInduced)),
  ];
}
