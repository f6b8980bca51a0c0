/*
 * Loads one group's table with the meetings and chances of one team, and shows them in two tabs.
 * The ids come from the route and form the key of the load, which runs `loadLeague` once the gate
 * is ready. Table and schedule are then fed from the same loaded object, so both speak of the same
 * team. A missing group id ends in the empty state, while missing chances only leave gaps in the
 * tabs.
 */
import { useLocalSearchParams, useRouter } from "expo-router";
import { useState } from "react";
import { dotted } from "@/common/dotted";
import { einParam } from "@/common/route-param";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { Skelett, SkelettBalken, SkelettKarte } from "@/ui/view-kit/skeleton";
import { TabsLine } from "@/ui/view-kit/switches";
import { ReiterInhalt } from "@/ui/view-kit/tab-contents";
import { begegnungZiel } from "../links";
import { Spielplan } from "./fixtures";
import { gruppeText } from "./league-names";
import { eigeneBegegnungen } from "./meeting-view";
import { spielplan, tabelle } from "./meetings";
import type { TeamId } from "./rows";
import { gruppenChancen, gruppenDaten } from "./strength/group-chances";
import { Tabelle } from "./table";
import { mannschaft, meineMannschaften } from "./teams";

const FALLBACK = "/(tabs)/meisterschaft";

async function loadLeague(groupId: string, teamId: TeamId | null) {
  // A team named in the route wins. Without one, the user's own team in this group is taken, and
  // null stands for having none there.
  const ownTeam = teamId
    ? mannschaft(teamId)
    : meineMannschaften().then((teams) => teams.find(({ group_id }) => group_id === groupId) ?? null);
  // The three run side by side. Team and table have no catch of their own, so if either fails the
  // whole load fails.
  const [team, zeilen, data] = await Promise.all([
    ownTeam,
    tabelle(groupId),
    // Without it there are no chances.
    gruppenDaten(groupId).catch(() => null),
  ]);
  // The group's data already hold the meetings, so they are filtered from there. Only when those
  // data failed is the team's schedule queried by itself, and a failure there ends in an empty
  // list. Without a team the value is null, which becomes an empty list below.
  const spiele =
    team &&
    (data ? eigeneBegegnungen(data.meetings, team.team_id) : await spielplan(team.team_id).catch(() => []));
  return { team, zeilen, spiele: spiele ?? [], chancen: data && gruppenChancen(data, team) };
}

/**
 * The values are also the ends of the keys under `mm.liga.`, so a new tab needs a text there and
 * its own branch below, where whatever is not "tabelle" draws the schedule.
 */
const TABS = ["tabelle", "spielplan"] as const;

/** One group of the championship: its table, and the meetings of one team. */
export function Liga() {
  const t = useT();
  const router = useRouter();
  const params = useLocalSearchParams<{ groupId?: string; team?: string }>();
  const [groupId, teamId] = [einParam(params.groupId), einParam(params.team)];
  const gate = useWeltTor("itn");
  const load = useLoad(gate.bereit ? [groupId, teamId] : null, async () =>
    groupId ? loadLeague(groupId, teamId) : null,
  );
  const [tab, setTab] = useState<(typeof TABS)[number]>("tabelle");
  const team = load.data?.team;
  // Without a team there are no meetings either, so the second source helps only where the team
  // carries no group name.
  const groupName = team?.group_name ?? load.data?.spiele[0]?.group_name;
  const group = gruppeText(groupName, (n) => t("mm.gruppe.nr", { n }));
  return (
    <DataScreen
      gate={gate}
      load={load}
      errorTitle={t("va.gemeinsam.fehler")}
      title={team?.name ?? t("mm.titel")}
      subtitle={dotted(group, t("va.gemeinsam.kickerItn"))}
      fallback={FALLBACK}
      placeholder={
        <Skelett>
          <SkelettBalken breite="55%" />
          <SkelettKarte hoehe={320} radius="panel" />
        </Skelett>
      }
    >
      {(league) =>
        league ? (
          <>
            <TabsLine
              options={TABS.map((value) => ({ value, label: t(`mm.liga.${value}`) }))}
              value={tab}
              onChange={setTab}
            />
            <ReiterInhalt value={tab}>
              {(shown) =>
                shown === "tabelle" ? (
                  <Tabelle
                    zeilen={league.zeilen}
                    eigenesTeamId={league.team?.team_id ?? null}
                    begegnungen={league.spiele}
                    fed={league.team?.fed}
                    chanceJeTeam={league.chancen?.jeTeam}
                    onTeam={(id) =>
                      router.push({ pathname: "/mm/mannschaft/[teamId]", params: { teamId: id } })
                    }
                  />
                ) : (
                  <Spielplan
                    begegnungen={league.spiele}
                    eigenesTeamId={league.team?.team_id ?? null}
                    chanceJeBegegnung={league.chancen?.jeBegegnung}
                    onBegegnung={({ meeting_id: id }) => router.push(begegnungZiel(id, league.team?.team_id))}
                  />
                )
              }
            </ReiterInhalt>
          </>
        ) : (
          <EmptyState inline icon="alert-circle-outline" title={t("mm.liga.leer")} />
        )
      }
    </DataScreen>
  );
}
