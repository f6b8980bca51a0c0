/*
 * Shows the ranking page of one tour player, who is named by the route's parameters. The gate has
 * to be ready before the standing is loaded; a refusal by the load itself then replaces the page
 * with the lock. In the other cases DataScreen decides between loading, error and content, and has
 * the last read standing at hand.
 */
import { type Href, useLocalSearchParams } from "expo-router";
import { einParam, textParam } from "@/common/route-param";
import { useMemberLoad } from "@/glta/use-member-load";
import { useT } from "@/i18n/provider";
import { gltaSpielerZiel } from "@/matches/card/glta-card";
import { useWeltTor } from "@/session/world/use-welt-tor";
import { DataScreen } from "@/ui/loading/data-screen";
import { GltaGateSperre } from "@/ui/loading/glta-gate";
import { DetailScreen } from "@/ui/view-kit/detail-screen";
import { loadGltaStanding } from "./standing";
import { LastReadStanding, StandingPanels } from "./standing-panels";

const PEOPLE = "/(tabs)/people";

/** Where a player of the tour stands, and the record of each year. */
export function GltaRangliste() {
  const t = useT();
  const params = useLocalSearchParams<{ guid?: string | string[]; name?: string | string[] }>();
  // A parameter can also arrive as an array or be missing, so both are brought to a single value
  // before they serve as key and as person.
  const player = { name: textParam(params.name), guid: einParam(params.guid) };
  const { name, guid } = player;
  const gate = useWeltTor("glta");
  // Null instead of a key holds the load back until the gate is ready. Name and guid form the key,
  // so another player means another load. The refusal is split off because only the rest goes to
  // DataScreen.
  const { refused, ...load } = useMemberLoad(gate.bereit ? [name, guid] : null, () =>
    loadGltaStanding(player),
  );
  // Shared by both screens, so title and way back stay the same when access is refused. Without a
  // name there is no dossier to return to, and the way back leads to the people tab.
  const frame = {
    title: t("va.dossier.ranglisteSeite.titel"),
    subtitle: name ? t("va.dossier.ranglisteSeite.untertitel", { name }) : null,
    fallback: name ? gltaSpielerZiel(player) : (PEOPLE as Href),
  };
  if (gate.bereit && refused) {
    return (
      <DetailScreen {...frame} scroll={false}>
        <GltaGateSperre {...refused} />
      </DetailScreen>
    );
  }
  return (
    <DataScreen
      {...frame}
      gate={gate}
      load={load}
      keepsOld
      errorTitle={t("gw.playerErrorTitle")}
      errorBody={t("gw.playerErrorBody")}
      lastRead={<LastReadStanding player={player} />}
    >
      {(standing) => <StandingPanels {...standing} />}
    </DataScreen>
  );
}
