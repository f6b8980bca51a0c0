/*
 * Shows each team that the user leads with its captains, and lets the user change them. The loaded
 * teams go to Teams, which wires the callbacks of KapitaensZeile to the backend calls for that
 * team. Each change runs through changeCaptains, which reloads the whole screen's data, so no list
 * is patched locally.
 */
import { View } from "react-native";
import { useT } from "@/i18n/provider";
import { useLoad } from "@/loading/use-load";
import { useOneAction } from "@/loading/use-one-action";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { EmptyState } from "@/ui/kit/states";
import { DataScreen } from "@/ui/loading/data-screen";
import { InfoNote } from "@/ui/view-kit/info-note";
import { SectionRow } from "@/ui/view-kit/section-header";
import { KapitaensZeile } from "./captain-list";
import { changeCaptains, delegieren, kapitaenEntscheiden, kapitaenEntziehen } from "./captains";
import { type CaptainTeamEntry, loadCaptainTeams } from "./load-captains";

/** The captains of every team that the user leads. */
export function MmKapitaeneScreen() {
  const t = useT();
  const gate = useWeltTor("itn");
  // The key stays null until the gate is ready.
  const load = useLoad(gate.bereit ? "mm.captains" : null, loadCaptainTeams);
  return (
    <DataScreen
      load={load}
      gate={gate}
      title={t("mm.kapitaene.titel")}
      fallback="/(tabs)/meisterschaft"
      errorTitle={t("va.gemeinsam.fehler")}
    >
      {(teams) =>
        teams.length > 0 ? (
          <Teams teams={teams} reload={load.reload} />
        ) : (
          <EmptyState
            inline
            icon="shield-account-outline"
            title={t("mm.kapitaene.titel")}
            body={t("mm.kapitaene.leer")}
          />
        )
      }
    </DataScreen>
  );
}

interface TeamsProps {
  teams: readonly CaptainTeamEntry[];
  reload: () => Promise<unknown>;
}

/**
 * loadCaptainTeams keeps just the teams that the user leads, so binKapitaen is fixed here and the
 * request flags are off. The request panel is therefore not drawn, and its callback can be empty.
 */
function Teams({ teams, reload }: TeamsProps) {
  const t = useT();
  // One action is shared by all teams: while it runs for one of them, busy is not null and the
  // buttons of the others are disabled too.
  const { busy, run } = useOneAction();
  return (
    <>
      <InfoNote text={t("mm.kapitaene.hinweis")} />
      {teams.map(({ teamId, name, verein, saison, eintraege, kandidaten, ohneListe }) => {
        // A failed change also reloads, unless the connection is missing, because another captain
        // may have changed the same rows first.
        const change = (work: () => Promise<unknown>) => void run(teamId, () => changeCaptains(work, reload));
        return (
          <View key={teamId}>
            <SectionRow title={[verein, name].filter(Boolean).join(" ")} titleLines={3} count={saison} />
            {ohneListe ? <InfoNote text={t("mm.kapitaene.ohneListe")} /> : null}
            <KapitaensZeile
              eintraege={eintraege}
              kandidaten={kandidaten}
              binKapitaen
              kannBeantragen={false}
              antragLaeuft={false}
              antragAbgelehnt={false}
              laeuft={busy !== null}
              onErnennen={(player) => change(() => delegieren(teamId, player))}
              onEntziehen={(player) => change(() => kapitaenEntziehen(teamId, player))}
              onEntscheiden={(player, approve) => change(() => kapitaenEntscheiden(teamId, player, approve))}
              onBeantragen={() => {}}
            />
          </View>
        );
      })}
    </>
  );
}
