import { type ReactNode, useState } from "react";
import type { MatchStats, PersonStats } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { Segment } from "@/ui/kit/segment";
import { Card } from "@/ui/kit/surfaces";
import { Txt } from "@/ui/kit/text";
import {
  type FinalSetSource,
  satzReiterOptionen,
  scopedStats,
  wirksamerScope,
} from "../evaluation/set-scope";
import { CollapsibleCard } from "./collapsible-card";
import { PersonBreakdown } from "./person-breakdown";
import { ShotBreakdown } from "./shot-breakdown";
import { StatsCompare } from "./stats-compare";

export interface MatchStatisticsProps {
  stats: MatchStats;
  /** Tells which set was a match tiebreak. */
  source: FinalSetSource;
  nameA: string;
  nameB: string;
  /** The shots were recorded too, not only who won the point. */
  advanced: boolean;
  /** In doubles, what each player did, and their names. */
  persons?: { stats: PersonStats; namesA: readonly string[]; namesB: readonly string[] } | null;
  /** Stands above the comparison, in its card. */
  children?: ReactNode;
}

/** The statistics of a match, as a whole or set by set. */
export function MatchStatistics({
  stats,
  source,
  nameA,
  nameB,
  advanced,
  persons,
  children,
}: MatchStatisticsProps) {
  const t = useT();
  const [chosen, setChosen] = useState("total");
  const scope = wirksamerScope(stats.perSet, chosen);
  const { P1: a, P2: b } = scopedStats(stats, scope);
  const options = satzReiterOptionen(stats.perSet, source, t);
  const players = [
    { name: nameA, stats: a },
    { name: nameB, stats: b },
  ];
  return (
    <>
      {options.length > 0 ? <Segment options={options} value={scope} onChange={setChosen} /> : null}
      <Card className="gap-3">
        {children}
        <StatsCompare {...{ a, b, nameA, nameB, advanced }} />
      </Card>
      {advanced ? (
        <>
          <CollapsibleCard title={t("matchDetail.ueByType")}>
            <ShotBreakdown kind="ue" players={players} />
          </CollapsibleCard>
          <CollapsibleCard title={t("matchDetail.winnersByType")}>
            <ShotBreakdown kind="winner" players={players} />
          </CollapsibleCard>
        </>
      ) : null}
      {persons && scope === "total" ? (
        <Card className="gap-3">
          <Txt variant="title">{t("stats.byPlayer")}</Txt>
          <PersonBreakdown persons={persons.stats} namesA={persons.namesA} namesB={persons.namesB} />
        </Card>
      ) : null}
    </>
  );
}
