/*
 * Reckons the match's statistics from its events and shows them, followed by the ITN forecast if
 * the match counts for it. The figures are derived from match and events on every render and kept
 * nowhere, so a new or undone event shows as soon as the props change.
 */
import { ScrollView } from "react-native";
import { derivePersonStats } from "@/engine/person-stats";
import { deriveStats } from "@/engine/stats";
import type { MatchEvent, PlayerSlot } from "@/engine/types";
import { useT } from "@/i18n/provider";
import { type ItnPatch, ItnPrognose } from "@/matches/itn-forecast/itn-forecast-card";
import { MatchStatistics } from "@/matches/statistics/match-statistics";
import { configFromRow } from "@/store/match-config";
import { isItnMatch } from "@/store/rating-systems";
import { namenDerSeite } from "@/store/side-names";
import type { MatchRow } from "@/store/types";
import { LoadingState } from "@/ui/kit/states";

export interface StatsTabProps {
  match: MatchRow;
  events: readonly MatchEvent[];
  nameOf: (player: PlayerSlot) => string;
  onPatch: (patch: ItnPatch) => void;
}

/** What the points so far say, and what the match will do to the players' ITN. */
export function StatsTab({ match, events, nameOf, onPatch }: StatsTabProps) {
  const t = useT();
  const evaluation = evaluate(match, events);
  if (!evaluation) return <LoadingState inline label={t("common.loading")} />;

  const { stats, persons } = evaluation;
  // The forecast is editable here; what is changed in it goes out through onPatch, as the tab
  // itself stores nothing.
  const isForItn = isItnMatch(match);
  return (
    <ScrollView className="flex-1" contentContainerClassName="gap-3 pb-3" keyboardShouldPersistTaps="handled">
      <MatchStatistics
        stats={stats}
        source={match}
        nameA={nameOf("P1")}
        nameB={nameOf("P2")}
        advanced={match.advanced_stats}
        persons={
          persons && { stats: persons, namesA: namenDerSeite(match, "A"), namesB: namenDerSeite(match, "B") }
        }
      />
      {isForItn ? <ItnPrognose match={match} editable onPatch={onPatch} /> : null}
    </ScrollView>
  );
}

/**
 * A throw from the configuration or from either derivation ends in null, and the tab then shows
 * its loading line in place of the figures. Both results come from the same configuration and
 * events, so the persons' figures belong to the same points as the sides'.
 */
function evaluate(match: MatchRow, events: readonly MatchEvent[]) {
  try {
    const config = configFromRow(match);
    return { stats: deriveStats(config, events), persons: derivePersonStats(config, events) };
  } catch {
    return null;
  }
}
