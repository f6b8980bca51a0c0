import { sum } from "@/common/numbers";
import { aggregatePlayerStats } from "@/engine/stats";
import type { PlayerStatCounters } from "@/engine/types";
import type { Translate } from "@/i18n/translate";
import type { RadarChartAxis } from "@/ui/charts/radar-geometry";
import { radarProfile } from "../insights/radar-profile";
import { meanOf, meanShare, type OwnSinglesRow } from "./own-singles";

/** From this many singles on it pays to choose among them, and a profile says something. */
export const STYLE_FROM = 3;
const RECENT = 5;
const TREND_MAX = 40;

// --- Which matches ---

export const STYLE_FILTERS = ["all", "last10", "itn"] as const;
export type StyleFilter = (typeof STYLE_FILTERS)[number];

/** The rows, oldest first, that a filter keeps. */
export function filteredRows(rows: readonly OwnSinglesRow[], filter: StyleFilter): readonly OwnSinglesRow[] {
  if (filter === "last10") return rows.slice(-10);
  return filter === "itn" ? rows.filter(({ match }) => match.match_kind === "itn") : rows;
}

// --- The trend ---

/** The rates that the trend can show. */
export const TREND_METRICS = [
  { key: "share", label: "player.metricShareShort", lowerBetter: false },
  { key: "ue", label: "player.metricUeShort", lowerBetter: true },
  { key: "winners", label: "player.metricWinnersShort", lowerBetter: false },
  { key: "serve1", label: "player.metricServeShort", lowerBetter: false },
  { key: "bp", label: "player.metricBpShort", lowerBetter: false },
] as const;
export type TrendMetric = (typeof TREND_METRICS)[number]["key"];

/** Null where the match doesn't tell. */
export function metricValue(row: OwnSinglesRow, metric: TrendMetric): number | null {
  const wasPlayed = row.stats.pointsPlayed > 0;
  switch (metric) {
    case "share":
      return row.totalPoints > 0 ? row.share : null;
    case "ue":
      return wasPlayed ? row.ueRate : null;
    case "winners":
      return wasPlayed ? row.winnerRate : null;
    case "serve1":
      return row.serve1;
    case "bp":
      return row.bpRate;
  }
}

export const trendRows = (rows: readonly OwnSinglesRow[]) => rows.slice(-TREND_MAX);

// --- Figures ---

export interface StyleFigures {
  /** All counters together; null without a match. */
  stats: PlayerStatCounters | null;
  wins: number;
  losses: number;
  /** Whole per cent. */
  winRate: number;
  tiebreaks: { won: number; played: number };
  averages: Record<"share" | "ue" | "winners", number | null>;
}

export function styleFigures(rows: readonly OwnSinglesRow[]): StyleFigures {
  const wins = rows.filter(({ won }) => won).length;
  const mean = (metric: TrendMetric) => meanOf(rows.flatMap((row) => metricValue(row, metric) ?? []));
  return {
    stats: aggregatePlayerStats(rows.map(({ stats }) => stats)),
    wins,
    losses: rows.length - wins,
    winRate: rows.length > 0 ? Math.round((100 * wins) / rows.length) : 0,
    tiebreaks: {
      won: sum(rows.map(({ tbWon }) => tbWon)),
      played: sum(rows.map(({ tbPlayed }) => tbPlayed)),
    },
    averages: { share: meanShare(rows), ue: mean("ue"), winners: mean("winners") },
  };
}

/** Whether the newest matches can be told apart from all of them. */
export const hasRecentForm = (rows: readonly OwnSinglesRow[]): boolean => rows.length > RECENT;

/** The newest matches against all of them. */
export function styleAxes(rows: readonly OwnSinglesRow[], t: Translate): RadarChartAxis[] {
  const profileOf = (some: readonly OwnSinglesRow[]) => {
    const stats = aggregatePlayerStats(some.map(({ stats: one }) => one));
    return stats ? radarProfile(stats) : [];
  };
  const overall = profileOf(rows);
  const recent = profileOf(rows.slice(-RECENT));
  return overall.map(({ key, score }, i) => ({
    label: t(`radar.${key}`),
    a: hasRecentForm(rows) ? (recent[i]?.score ?? 0) : score,
    b: score,
  }));
}
