/*
 * Shows the professional tours on one screen: a list of tournaments to choose from and, below it,
 * the matches of the choice. The route may name a tournament to begin with; after that the choice
 * lives in the state of the screen. Two loads are involved, one for the tournaments and one for
 * the matches, and the second starts once the first has brought at least one tournament.
 */
import { useLocalSearchParams } from "expo-router";
import { useState } from "react";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { useI18n, useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { GTxt } from "@/ui/glass/glass-text";
import { EmptyState, LoadingState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { LoadError } from "@/ui/loading/load-error";
import { Touchable } from "@/ui/primitives/touchable";
import { useGlas } from "@/ui/theme/theme";
import { ListCard } from "@/ui/view-kit/list-card";
import { ladeProPartien, ladeProTurnier, ladeProTurniere, type ProTournamentGroup } from "./load-pro-matches";
import { LiveDot, ProZeile } from "./pro-row";

/**
 * Limits the list across all tournaments; a single tournament has its own limit in its loader.
 */
const OVERVIEW_MAX = 40;

/** What is played on the professional tours. */
export function ProTour() {
  const turnier = einParam(useLocalSearchParams<{ turnier?: string | string[] }>().turnier);
  // useState reads `first` at mount alone. The key mounts the screen anew when the route names
  // another tournament, which would otherwise leave the old choice in place.
  return <Tournaments key={turnier} first={turnier} />;
}

function Tournaments({ first }: { first: string | null }) {
  const t = useT();
  // Null stands for all matches. A choice is a name without its tour, as ladeProTurnier expects
  // it: two groups called Lakeside are marked together and lead to the same list.
  const [chosen, setChosen] = useState(first);
  const load = useLoad("professional tournaments", ladeProTurniere, "once");
  return (
    <DataScreen title={t("pro.title")} fallback="/(tabs)" load={load} keepsOld>
      {(tournaments) =>
        tournaments.length === 0 ? (
          <EmptyState inline icon="tennis" title={t("pro.empty")} body={t("pro.emptyBody")} />
        ) : (
          <>
            <GTxt variant="label">{t("pro.tournaments")}</GTxt>
            <ListCard>
              <Choice
                label={t("pro.allMatches")}
                isChosen={chosen === null}
                onPress={() => setChosen(null)}
              />
              {tournaments.map((group) => (
                <Choice
                  key={JSON.stringify([group.tour, group.name])}
                  label={group.name}
                  group={group}
                  isChosen={chosen === group.name}
                  onPress={() => setChosen(group.name)}
                />
              ))}
            </ListCard>
            <GTxt variant="label">{chosen ?? t("pro.allMatches")}</GTxt>
            <Matches tournament={chosen} />
            <GTxt variant="caption">{t("pro.coverage")}</GTxt>
          </>
        )
      }
    </DataScreen>
  );
}

interface ChoiceProps {
  label: string;
  /**
   * Left out for the entry of all matches, which then has neither dot nor count.
   */
  group?: ProTournamentGroup;
  isChosen: boolean;
  onPress: () => void;
}

function Choice({ label, group, isChosen, onPress }: ChoiceProps) {
  const { tinte } = useGlas();
  return (
    <Touchable
      selected={isChosen}
      className="min-h-12 flex-row items-center gap-2 px-4 py-2"
      style={isChosen && { backgroundColor: tinte(0.1) }}
      onPress={onPress}
    >
      {group?.live ? <LiveDot /> : null}
      <GTxt variant="vaRow" className="min-w-0 flex-1" numberOfLines={1}>
        {label}
      </GTxt>
      {group ? (
        <GTxt variant="vaMeta">{dotted(group.tour?.toUpperCase(), String(group.partien))}</GTxt>
      ) : null}
    </Touchable>
  );
}

/** Those of one tournament, or what is played and comes next everywhere. */
function Matches({ tournament }: { tournament: string | null }) {
  const { t, lang } = useI18n();
  // The tournament is part of the key, so that another choice is a load of its own and not the
  // answer to the previous one.
  const { data, failed, reload } = useLoad(
    ["professional matches", tournament],
    () => (tournament === null ? ladeProPartien(OVERVIEW_MAX) : ladeProTurnier(tournament)),
    "once",
  );
  // Data is looked at before `failed`, so matches that are there are not replaced by an error.
  if (!data) {
    return failed ? (
      <LoadError inline onRetry={reload} />
    ) : (
      <LoadingState inline label={t("common.loading")} />
    );
  }
  // Can happen although tournaments exist, for instance when the route names one that has no
  // matches.
  if (data.length === 0) return <EmptyState inline icon="tennis" title={t("pro.empty")} />;
  return (
    <ListCard>
      {data.map((match) => (
        <ProZeile key={match.id} match={match} lang={lang} />
      ))}
    </ListCard>
  );
}
