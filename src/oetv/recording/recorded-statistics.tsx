import type { ReactNode } from "react";
import { statistikAus } from "@/federation/published-stats";
import { useT } from "@/i18n/provider";
import type { FinalSetSource } from "@/matches/evaluation/set-scope";
import { MatchStatistics } from "@/matches/statistics/match-statistics";
import type { StatsSnapshot } from "@/store/stats-snapshot";
import { GTxt } from "@/ui/glass/glass-text";

export interface RecordedStatisticsProps {
  stats: StatsSnapshot;
  /** Who recorded the match, where that has to be said. */
  von?: string | null;
  /** Tells which set was a match tiebreak where the statistics are too old to. */
  regeln?: FinalSetSource;
  children?: ReactNode;
}

/** The statistics of a recording as it was published, or would be. */
export function MitschriftKarte({ stats: snapshot, von, regeln, children }: RecordedStatisticsProps) {
  const t = useT();
  const stats = statistikAus(snapshot);
  if (!stats) return null;
  return (
    <MatchStatistics
      stats={stats}
      source={{ ...regeln, ...snapshot }}
      nameA={snapshot.nameA}
      nameB={snapshot.nameB}
      advanced={snapshot.advanced}
    >
      {von ? <GTxt variant="caption">{t("draw.by", { name: von })}</GTxt> : null}
      {children}
    </MatchStatistics>
  );
}
