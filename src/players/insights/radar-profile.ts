import { clamp } from "@/common/numbers";
import { totalUnforced, totalWinners } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";

interface RadarAxis {
  key: "firstServe" | "serviceWon" | "returnWon" | "breakConv" | "winnerRate" | "fewErrors";
  part: (stats: PlayerStatCounters) => number;
  whole: (stats: PlayerStatCounters) => number;
  /** The percentages at the centre and at the rim. Fewer errors are better, so there the higher one comes first. */
  centre: number;
  rim: number;
}

/** The axes of a playing style, in the order in which they are drawn. */
export const RADAR_AXES: readonly RadarAxis[] = [
  {
    key: "firstServe",
    part: ({ firstServeIn }) => firstServeIn,
    whole: ({ firstServeTotal }) => firstServeTotal,
    centre: 30,
    rim: 80,
  },
  {
    key: "serviceWon",
    part: ({ servicePointsWon }) => servicePointsWon,
    whole: ({ servicePointsTotal }) => servicePointsTotal,
    centre: 30,
    rim: 75,
  },
  {
    key: "returnWon",
    part: ({ returnPointsWon }) => returnPointsWon,
    whole: ({ returnPointsTotal }) => returnPointsTotal,
    centre: 20,
    rim: 55,
  },
  {
    key: "breakConv",
    part: ({ breakPointsWon }) => breakPointsWon,
    whole: ({ breakPoints }) => breakPoints,
    centre: 10,
    rim: 70,
  },
  { key: "winnerRate", part: totalWinners, whole: ({ pointsPlayed }) => pointsPlayed, centre: 2, rim: 25 },
  { key: "fewErrors", part: totalUnforced, whole: ({ pointsPlayed }) => pointsPlayed, centre: 40, rim: 5 },
];

export interface RadarAxisScore {
  key: RadarAxis["key"];
  /** Whole per cent; null where there is nothing to measure. */
  raw: number | null;
  /** From 0 at the centre to 100 at the rim. */
  score: number;
}

export const radarProfile = (stats: PlayerStatCounters): RadarAxisScore[] =>
  RADAR_AXES.map(({ key, part, whole, centre, rim }) => {
    const total = whole(stats);
    if (total <= 0) return { key, raw: null, score: 0 };
    const percent = (100 * part(stats)) / total;
    return {
      key,
      raw: Math.round(percent),
      score: clamp((100 * (percent - centre)) / (rim - centre), 0, 100),
    };
  });
