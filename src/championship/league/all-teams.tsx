/*
 * Lists the teams of the account's clubs for one season, a section for each club. The season comes
 * from the route, and loadClubTeams does the filtering, grouping and sorting, so the screen draws
 * clubs and teams in the order it gets them. A team's row leads on to its group.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { View } from "react-native";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { ActionRow } from "@/ui/view-kit/action-row";
import { ListCard } from "@/ui/view-kit/list-card";
import { SectionRow } from "@/ui/view-kit/section-header";
import { Skelett, SkelettKarte } from "@/ui/view-kit/skeleton";
import { loadClubTeams } from "./club-teams";
import { gruppeText } from "./league-names";
import type { MyTeamRow } from "./teams";

/** All teams that the account's clubs have in one season. */
export function MmAlleScreen() {
  const t = useT();
  // Without the parameter this is null, and teamsOfSeason then looks for the season that is being
  // played.
  const season = einParam(useLocalSearchParams<{ saison?: string }>().saison)?.trim() ?? null;
  const gate = useWeltTor("itn");
  // The season is part of the key as well as of the read, so that two seasons do not share one
  // result.
  const load = useLoad(gate.bereit ? ["mm.allTeams", season] : null, () => loadClubTeams(season));
  return (
    <DataScreen
      load={load}
      gate={gate}
      title={t("mm.alle.titel")}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
      placeholder={
        <Skelett>
          <SkelettKarte hoehe={200} />
          <SkelettKarte hoehe={200} />
        </Skelett>
      }
    >
      {(clubs) =>
        clubs.length > 0 ? (
          clubs.map(({ club, teams }) => (
            <View key={club}>
              <SectionRow title={club} titleLines={2} count={teams.length} />
              <ListCard>
                {teams.map((team) => (
                  <TeamLine key={team.team_id} team={team} />
                ))}
              </ListCard>
            </View>
          ))
        ) : (
          <EmptyState inline tone="neutral" icon="shield-outline" title={t("mm.keinKader")} />
        )
      }
    </DataScreen>
  );
}

function TeamLine({ team }: { team: MyTeamRow }) {
  const t = useT();
  const router = useRouter();
  const { team_id, name, group_id: groupId, group_name, auf_liste } = team;
  // Only a team with a group can be opened: without a groupId the row loses both its chevron and
  // its onPress. The team goes along as a parameter, since the group alone does not tell which row
  // was pressed.
  return (
    <ActionRow
      icon={auf_liste ? "account-check-outline" : "tennis"}
      label={name}
      caption={gruppeText(group_name, (n) => t("mm.gruppe.nr", { n }))}
      trailing={groupId ? "chevron" : "none"}
      onPress={
        groupId
          ? () => router.push({ pathname: "/mm/liga/[groupId]", params: { groupId, team: team_id } })
          : undefined
      }
    />
  );
}
